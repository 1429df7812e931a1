import { types } from 'node:util';

import type { ModuleKind } from './Host';
import type { JsRuntime } from './JsRuntime';
import { SharedObject } from './SharedObject';

type Method = (this: unknown, ...args: unknown[]) => unknown;

export const NO_FAKE = 'has no fake: add it in e2e/phone/fakes.';

/** Properties that the language and the libraries read from any object to find out its type. */
const PROBES = /^(_|\$|then$|toJSON$)/;

/** An `async` method runs in a later turn; any other blocks the app until it returns. */
function bridged(app: JsRuntime, kind: ModuleKind, name: string, method: Method): Method {
  return function (...args) {
    if (types.isAsyncFunction(method)) return app.later(() => method.apply(this, args));
    let result;
    try {
      return (result = app.copy(method.apply(this, args)));
    } catch (error) {
      throw app.copy(error);
    } finally {
      // React Native queues a call without a result, so that the app does not wait for it.
      if (kind === 'expo' || result !== undefined) app.device.counts.blockingCalls.push(name);
    }
  };
}

function bridgeMembers(app: JsRuntime, kind: ModuleKind, owner: string, members: object): void {
  for (const [key, member] of Object.entries(Object.getOwnPropertyDescriptors(members))) {
    const name = `${owner}.${key}`;
    const { get, value } = member;
    if (key === 'constructor') continue;
    if (get) member.get = bridged(app, kind, name, get);
    else if (value?.prototype instanceof SharedObject)
      bridgeMembers(app, kind, key, value.prototype);
    else if (typeof value === 'function') member.value = bridged(app, kind, name, value);
    else member.value = app.copy(value);
    Object.defineProperty(members, key, member);
  }
}

/** Wraps a fake for the app. A call to a member that the fake lacks fails the test. */
export function nativeModule(app: JsRuntime, kind: ModuleKind, name: string, members: object) {
  bridgeMembers(app, kind, name, members);
  if (kind === 'expo') {
    Object.setPrototypeOf(members, SharedObject.prototype);
    // Expo's older emitter looks for this name, and then leaves sending events to the module.
    Object.assign(members, { __expo_module_name__: name });
  }
  return new Proxy(members, {
    get(_, key, receiver) {
      if (key in members || typeof key !== 'string' || PROBES.test(key)) {
        return Reflect.get(members, key, receiver);
      }
      return function missing() {
        const problem = `${name}.${key} ${NO_FAKE}`;
        app.device.problems.push(problem);
        throw new app.realm.Error(problem);
      };
    },
  });
}
