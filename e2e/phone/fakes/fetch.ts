import type { Device } from '../device/Device';
import type { HttpRequest, HttpResponse } from '../device/Network';
import { SharedObject } from '../device/SharedObject';

/** The native half of Expo's `fetch`. It has no timeouts, and an aborted request throws a plain `Error`. */
export function fetch(device: Device) {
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
      async start(url: string, { method, headers }: HttpRequest, body: Uint8Array | null) {
        const { signal } = this.canceling;
        const aborted = AbortSignal.any([signal, app.ended]);
        const request = { url, method, headers, body, signal: aborted };
        try {
          responses.set(this.response, await device.network.send(request));
        } catch (error) {
          throw signal.aborted ? new Error('Fetch request has been canceled') : error;
        }
      }
      async cancel() {
        this.canceling.abort();
      }
    },
  }));
}
