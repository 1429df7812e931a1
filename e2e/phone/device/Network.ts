import type { IncomingMessage } from 'node:http';
import { Agent, request } from 'node:https';
import { buffer } from 'node:stream/consumers';

import { WebSocket } from 'ws';

import { ORIGIN } from '../../support/browser';

export interface HttpRequest {
  url: string;
  method?: string | undefined;
  headers?: [name: string, value: string][] | undefined;
  body?: Uint8Array | null | undefined;
  signal?: AbortSignal;
}

export interface HttpResponse {
  url: string;
  status: number;
  headers: [name: string, value: string][];
  body: Buffer;
}

const OWN_HOST = new URL(ORIGIN).host;
const UNREACHABLE = 'Unable to resolve host';

/** The phone's connection. It sends requests for the product's origin to the local backend. */
export class Network {
  isConnected = true;
  /** "METHOD /path" of each request that the app has started, including downloads and uploads. */
  readonly requests: string[] = [];
  /** How many requests still wait for the start of the backend's response. */
  waiting = 0;
  private readonly fakeHosts = new Map<string, (request: HttpRequest) => unknown>();
  private readonly agent = new Agent({ keepAlive: true, rejectUnauthorized: false });

  constructor(
    private readonly port: number,
    private readonly problems: string[],
  ) {}

  /** Fakes another host that a library calls. The handler returns the JSON to respond with, or throws. */
  serve(host: string, handler: (request: HttpRequest) => unknown): void {
    this.fakeHosts.set(host, handler);
  }

  async send(sent: HttpRequest): Promise<HttpResponse> {
    const { url, method = 'GET', headers = [] } = sent;
    const { host, pathname } = new URL(url);
    this.requests.push(`${method} ${pathname}`);
    // Android's HTTP client refuses header values that a browser would send.
    const illegal = headers.find(([, value]) => /[^\t\x20-\x7e]/.test(value));
    if (illegal) this.refuse(`Unexpected character in the header ${illegal[0]}`);
    if (!this.isConnected) throw new Error(UNREACHABLE);

    const handler = this.fakeHosts.get(host);
    if (handler) {
      const body = Buffer.from(JSON.stringify(await handler(sent)));
      return { url, status: 200, headers: [['content-type', 'application/json']], body };
    }
    this.waiting += 1;
    const response = await this.callBackend(sent).finally(() => (this.waiting -= 1));
    const { statusCode: status = 0, headers: received } = response;
    const body = await buffer(response);
    // A lost connection also takes the responses with it that are on their way.
    if (!this.isConnected) throw new Error(UNREACHABLE);
    if (received.location && status >= 300 && status < 400) {
      return this.send({ ...sent, url: new URL(received.location, url).href });
    }
    return { url, status, headers: Object.entries(received).map(([k, v]) => [k, String(v)]), body };
  }

  openSocket(url: string, protocols: string[]): WebSocket {
    if (!this.isConnected) throw new Error(UNREACHABLE);
    return new WebSocket(this.local(url), protocols, { rejectUnauthorized: false });
  }

  close(): void {
    this.agent.destroy();
  }

  private callBackend({
    url,
    method,
    headers = [],
    body,
    signal,
  }: HttpRequest): Promise<IncomingMessage> {
    // Without this header, Node sends the body of a DELETE without its length, and servers ignore it.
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
