import type { Device } from '../device/Device';
import type { Answer, Call } from '../device/Network';
import { SharedObject } from '../device/SharedObject';

/** The native half of Expo's `fetch`. It has no time-outs, and an abort is a plain error. */
export function fetch(device: Device) {
  const answers = new WeakMap<object, Answer>();
  const bodyOf = (response: object) => answers.get(response)?.body ?? Buffer.alloc(0);

  device.expoModule('ExpoFetchModule', (app) => ({
    NativeResponse: class extends SharedObject {
      get _rawHeaders() {
        return answers.get(this)?.headers ?? [];
      }
      get status() {
        return answers.get(this)?.status ?? -1;
      }
      get statusText() {
        return '';
      }
      get url() {
        return answers.get(this)?.url ?? '';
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
      readonly #response: object;
      readonly #canceling = new AbortController();
      constructor(response: object) {
        super();
        this.#response = response;
      }
      async start(url: string, { method, headers }: Call, body: Uint8Array | null) {
        const { signal } = this.#canceling;
        const call = { url, method, headers, body, signal: AbortSignal.any([signal, app.ended]) };
        try {
          answers.set(this.#response, await device.network.send(call));
        } catch (error) {
          throw signal.aborted ? new Error('Fetch request has been canceled') : error;
        }
      }
      async cancel() {
        this.#canceling.abort();
      }
    },
  }));
}
