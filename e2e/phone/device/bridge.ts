import { types } from 'node:util';

import type { AppProcess } from './AppProcess';
import { SharedObject } from './SharedObject';

type Method = (this: unknown, ...given: unknown[]) => unknown;

export type ModuleKind = 'expo' | 'reactNative';

export const NOT_PLAYED = 'is not played: add it in e2e/phone/standIns.';

/** What the language and the libraries ask of any object, to learn what it is. */
const PROBES = /^(_|\$|then$|toJSON$)/;

/** An `async` method answers in a later turn; any other holds the app up until it returns. */
function bridged(app: AppProcess, kind: ModuleKind, name: string, method: Method): Method {
  return function (...given) {
    if (types.isAsyncFunction(method)) return app.later(() => method.apply(this, given));
    let result;
    try {
      return (result = app.copy(method.apply(this, given)));
    } catch (error) {
      throw app.copy(error);
    } finally {
      // React Native only queues a call that has no result.
      if (kind === 'expo' || result !== undefined) app.device.counts.blockingCalls.push(name);
    }
  };
}

function bridgeMembers(app: AppProcess, kind: ModuleKind, owner: string, members: object): void {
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

/** A stand-in as the app gets it. Calling what it does not play fails the test. */
export function nativeModule(app: AppProcess, kind: ModuleKind, name: string, members: object) {
  bridgeMembers(app, kind, name, members);
  if (kind === 'expo') {
    Object.setPrototypeOf(members, SharedObject.prototype);
    // By this Expo's older emitter knows that the module sends its events itself.
    Object.assign(members, { __expo_module_name__: name });
  }
  return new Proxy(members, {
    get(_, key, receiver) {
      if (key in members || typeof key !== 'string' || PROBES.test(key)) {
        return Reflect.get(members, key, receiver);
      }
      return function notPlayed() {
        const problem = `${name}.${key} ${NOT_PLAYED}`;
        app.device.problems.push(problem);
        throw new app.realm.Error(problem);
      };
    },
  });
}
