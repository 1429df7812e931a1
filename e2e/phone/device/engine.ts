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

/** Android formats in the phone's language if the tag is missing, or names Chinese without its script. */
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
    construct: (Real, args, NewTarget) =>
      Reflect.construct(Real, args.length ? args : [now()], NewTarget),
  });
}

/** Creates an engine without the features that Hermes, the engine on Android, lacks. */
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
      // Node reports unhandled rejections itself, and the test runner then fails the test.
      enablePromiseRejectionTracker: () => undefined,
    },
  });
}
