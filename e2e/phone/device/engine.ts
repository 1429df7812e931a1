import { constants, createContext } from 'node:vm';

/** The globals of the app's engine. */
export type Realm = typeof globalThis & Record<string, unknown>;

function remove(owner: object, ...names: string[]): void {
  for (const name of names) Reflect.deleteProperty(owner, name);
}

function removeWhatHermesLacks(realm: Realm): void {
  const { Array, Intl, Uint8Array } = realm;
  const iterators = Object.getPrototypeOf(Object.getPrototypeOf(new Array<never>().values()));
  remove(realm, 'console', 'Iterator', 'FinalizationRegistry', 'WebAssembly');
  remove(iterators, ...Object.getOwnPropertyNames(iterators));
  remove(Array, 'fromAsync');
  remove(Array.prototype, 'toSorted');
  remove(Object.getPrototypeOf(Uint8Array.prototype), 'toSorted');
  remove(realm.Object, 'groupBy');
  remove(realm.Map, 'groupBy');
  remove(realm.RegExp, 'escape');
  remove(Intl, 'PluralRules', 'RelativeTimeFormat', 'DisplayNames', 'ListFormat', 'Segmenter');
  remove(Intl, 'DurationFormat', 'Locale', 'supportedValuesOf');
  remove(Intl.DateTimeFormat.prototype, 'formatRange', 'formatRangeToParts');
  remove(Intl.NumberFormat.prototype, 'formatRange', 'formatRangeToParts');
}

/** For Chinese without its script, as for no language at all, Android takes the phone's own. */
function formatLikeAndroid({ Intl }: Realm, locale: string): void {
  for (const name of ['DateTimeFormat', 'NumberFormat', 'Collator'] as const) {
    const formatter = new Proxy(Intl[name], {
      construct: (Real, [tag, options]) =>
        Reflect.construct(Real, [!tag || /^zh-[A-Z]{2}$/.test(tag) ? locale : tag, options]),
    });
    Reflect.set(Intl, name, formatter);
  }
}

function followClock(realm: Realm, now: () => number): void {
  realm.Date.now = now;
  realm.Date = new Proxy(realm.Date, {
    construct: (Real, given, Made) => Reflect.construct(Real, given.length ? given : [now()], Made),
  });
}

/** A new engine that can do what the phone's can, and no more. */
export function createEngine(locale: string, now: () => number): Realm {
  const realm = createContext(constants.DONT_CONTEXTIFY) as Realm;
  removeWhatHermesLacks(realm);
  formatLikeAndroid(realm, locale);
  followClock(realm, now);
  return Object.assign(realm, {
    atob,
    btoa,
    TextEncoder: class extends TextEncoder {
      override encode = (text?: string) => new realm.Uint8Array(super.encode(text));
    },
    HermesInternal: {
      hasPromise: () => true,
      getRuntimeProperties: () => ({}),
      // Node watches them, and the test runner fails the test.
      enablePromiseRejectionTracker: () => undefined,
    },
  });
}
