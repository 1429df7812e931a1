import type { Device } from '../device/Device';
import type { HttpRequest, HttpResponse } from '../device/Network';
import { SharedObject } from '../device/SharedObject';

interface Init extends HttpRequest {
  credentials: 'include' | 'omit';
}

const forbidsStorage = (headers: HttpRequest['headers'] = []) =>
  headers.some(([name, value]) => /^cache-control$/i.test(name) && value.includes('no-store'));

/**
 * The native half of Expo's `fetch`. It has no timeouts, and an aborted request throws a plain `Error`.
 * It sends and keeps cookies unless told otherwise, and ignores the option `cache`.
 */
export function fetch(device: Device) {
  /** The last cookie of each host. Cookies outlast the app's process and its user. */
  const cookies = new Map<string, string>();
  /** The bodies of successful reads by their URLs, as Android's HTTP client keeps them on disk. */
  const onDisk = new Map<string, string>();
  /** How much arrives of the next response from each path. */
  const cuts = new Map<string, number>();

  function keep({ url, method = 'GET', headers }: HttpRequest, response: HttpResponse): void {
    const isKept = method === 'GET' && response.status === 200;
    if (!isKept || forbidsStorage(headers) || forbidsStorage(response.headers)) return;
    onDisk.set(url, response.body.toString());
  }

  /** The app does not learn that the connection broke within the body. */
  function cut(response: HttpResponse): HttpResponse {
    const { pathname } = new URL(response.url);
    const part = cuts.get(pathname);
    cuts.delete(pathname);
    if (part === undefined) return response;
    return { ...response, body: response.body.subarray(0, response.body.length * part) };
  }

  async function sendWithCookies(sent: HttpRequest): Promise<HttpResponse> {
    const { host } = new URL(sent.url);
    const cookie = cookies.get(host);
    const headers = [...(sent.headers ?? [])];
    if (cookie) headers.push(['cookie', cookie]);
    const response = await device.network.send({ ...sent, headers });
    const newCookie = response.headers.find(([name]) => name === 'set-cookie')?.[1].split(';')[0];
    if (newCookie) cookies.set(host, newCookie);
    return response;
  }

  const responses = new WeakMap<object, HttpResponse>();
  const bodyOf = (response: object) => responses.get(response)?.body ?? Buffer.alloc(0);

  device.expoModule('ExpoFetchModule', (app) => ({
    NativeResponse: class extends SharedObject {
      get _rawHeaders() {
        return responses.get(this)?.headers ?? [];
      }
      get status() {
        return responses.get(this)?.status ?? -1;
      }
      get statusText() {
        return '';
      }
      get url() {
        return responses.get(this)?.url ?? '';
      }
      get redirected() {
        return false;
      }
      async startStreaming() {
        return bodyOf(this);
      }
      async cancelStreaming() {}
      async text() {
        return bodyOf(this).toString();
      }
      async arrayBuffer() {
        return new Uint8Array(bodyOf(this)).buffer;
      }
    },

    NativeRequest: class extends SharedObject {
      private readonly response: object;
      private readonly canceling = new AbortController();
      constructor(response: object) {
        super();
        this.response = response;
      }
      async start(url: string, init: Init, body: Uint8Array | null) {
        const { method, headers, credentials } = init;
        const { signal } = this.canceling;
        const aborted = AbortSignal.any([signal, app.ended]);
        const request = { url, method, headers, body, signal: aborted };
        try {
          const response = await (credentials === 'omit'
            ? device.network.send(request)
            : sendWithCookies(request));
          keep(request, response);
          responses.set(this.response, cut(response));
        } catch (error) {
          throw signal.aborted ? new Error('Fetch request has been canceled') : error;
        }
      }
      async cancel() {
        this.canceling.abort();
      }
    },
  }));
  return {
    cookies,
    onDisk,
    /** Breaks the connection after this part of the next response from a path, from 0 to 1. */
    cutResponse: (path: string, part: number) => void cuts.set(path, part),
  };
}
