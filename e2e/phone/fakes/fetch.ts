import type { Device } from '../device/Device';
import type { HttpRequest, HttpResponse } from '../device/Network';
import { SharedObject } from '../device/SharedObject';

interface Init extends HttpRequest {
  credentials: 'include' | 'omit';
}

/**
 * The native half of Expo's `fetch`. It has no timeouts, and an aborted request throws a plain `Error`.
 * It sends and keeps cookies unless told otherwise.
 */
export function fetch(device: Device) {
  /** The last cookie of each host. Cookies outlast the app's process and its user. */
  const cookies = new Map<string, string>();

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
          responses.set(this.response, response);
        } catch (error) {
          throw signal.aborted ? new Error('Fetch request has been canceled') : error;
        }
      }
      async cancel() {
        this.canceling.abort();
      }
    },
  }));
  return { cookies };
}
