import type { IncomingMessage } from 'node:http';
import { Agent, request } from 'node:https';
import { buffer } from 'node:stream/consumers';

import { WebSocket } from 'ws';

import { ORIGIN } from '../../support/browser';

export interface Call {
  url: string;
  method?: string | undefined;
  headers?: [name: string, value: string][] | undefined;
  body?: Uint8Array | null | undefined;
  signal?: AbortSignal;
}

export interface Answer {
  url: string;
  status: number;
  headers: [name: string, value: string][];
  body: Buffer;
}

const OWN_HOST = new URL(ORIGIN).host;
const UNREACHABLE = 'Unable to resolve host';

/** The phone's connection: it finds the local backend at the product's origin. */
export class Network {
  isConnected = true;
  /** "METHOD /path" of each request that the app has begun, downloads and uploads too. */
  readonly requests: string[] = [];
  /** How many of them the backend has not begun to answer. */
  waiting = 0;
  private readonly hosts = new Map<string, (call: Call) => unknown>();
  private readonly agent = new Agent({ keepAlive: true, rejectUnauthorized: false });

  constructor(
    private readonly port: number,
    private readonly problems: string[],
  ) {}

  /** Plays another host that a library calls: it answers with JSON, or throws. */
  serve(host: string, answer: (call: Call) => unknown): void {
    this.hosts.set(host, answer);
  }

  async send(call: Call): Promise<Answer> {
    const { url, method = 'GET', headers = [] } = call;
    const { host, pathname } = new URL(url);
    this.requests.push(`${method} ${pathname}`);
    // The phone's HTTP client is stricter than a browser.
    const illegal = headers.find(([, value]) => /[^\t\x20-\x7e]/.test(value));
    if (illegal) this.refuse(`Unexpected character in the header ${illegal[0]}`);
    if (!this.isConnected) throw new Error(UNREACHABLE);

    const other = this.hosts.get(host);
    if (other) {
      const body = Buffer.from(JSON.stringify(await other(call)));
      return { url, status: 200, headers: [['content-type', 'application/json']], body };
    }
    this.waiting += 1;
    const answer = await this.ask(call).finally(() => (this.waiting -= 1));
    const { statusCode: status = 0, headers: told } = answer;
    const body = await buffer(answer);
    if (told.location && status >= 300 && status < 400) {
      return this.send({ ...call, url: new URL(told.location, url).href });
    }
    return { url, status, headers: Object.entries(told).map(([k, v]) => [k, String(v)]), body };
  }

  openSocket(url: string, protocols: string[]): WebSocket {
    if (!this.isConnected) throw new Error(UNREACHABLE);
    return new WebSocket(this.local(url), protocols, { rejectUnauthorized: false });
  }

  close(): void {
    this.agent.destroy();
  }

  private ask({ url, method, headers = [], body, signal }: Call): Promise<IncomingMessage> {
    // Left to itself, Node sends the body of a DELETE without its length, and no server reads it.
    const length = body && { 'content-length': body.byteLength };
    const all = { ...Object.fromEntries(headers), ...length, host: OWN_HOST };
    const options = { agent: this.agent, method, headers: all, signal };
    return new Promise((resolve, reject) => {
      request(this.local(url), options, resolve)
        .on('error', reject)
        .end(body ? Buffer.from(body) : undefined);
    });
  }

  private local(address: string): URL {
    const url = new URL(address);
    if (url.host !== OWN_HOST) this.refuse(`Call to another host: ${address}`);
    url.host = `127.0.0.1:${this.port}`;
    return url;
  }

  private refuse(problem: string): never {
    this.problems.push(problem);
    throw new Error(problem);
  }
}
