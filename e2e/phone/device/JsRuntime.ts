import { types } from 'node:util';

import { createEngine, type Realm } from './engine';
import type { Host } from './Host';

/** The JavaScript engine of one process, and the ways in which native code calls the app's code. */
export class JsRuntime {
  readonly realm: Realm;
  protected readonly ending = new AbortController();
  /** Aborted when the process is killed. */
  readonly ended = this.ending.signal;

  constructor(readonly device: Host) {
    this.realm = createEngine(device.locale, device.now);
  }

  /** Runs code of the app, and records what it throws as an uncaught error. */
  run(work: () => unknown): void {
    if (this.ended.aborted) return;
    try {
      work();
    } catch (error) {
      this.device.problems.push(`Uncaught: ${types.isNativeError(error) ? error.stack : error}`);
    }
  }

  /** Calls a function of the app in a later turn of the event loop. */
  callBack<Args extends unknown[]>(callback: (...args: Args) => unknown, ...args: Args): void {
    setImmediate(() => this.run(() => callback(...this.copy(args))));
  }

  /** Does native work in a later turn, and returns a promise of the app's engine for its result. */
  later(work: () => unknown): Promise<unknown> {
    return new this.realm.Promise((resolve, reject) => {
      this.callBack(() =>
        Promise.resolve(work()).then(
          (result) => this.run(() => resolve(this.copy(result))),
          (error) => this.run(() => reject(this.copy(error))),
        ),
      );
    });
  }

  /**
   * Copies data into the app's engine. Arrays, records and errors of this process have other
   * prototypes there, and would fail the app's `instanceof` checks.
   */
  copy<Value>(value: Value): Value;
  copy(value: unknown): unknown {
    const { realm } = this;
    if (value instanceof Array) return realm.Array.from(value, (item) => this.copy(item));
    if (value instanceof Uint8Array) return new realm.Uint8Array(value);
    if (value instanceof ArrayBuffer) return new realm.Uint8Array(new Uint8Array(value)).buffer;
    if (value instanceof Error) return Object.assign(new realm.Error(value.message), value);
    if (!value || Object.getPrototypeOf(value) !== Object.prototype) return value;
    return realm.Object.fromEntries(Object.entries(value).map(([key, v]) => [key, this.copy(v)]));
  }
}
