import {
  createContext,
  type ReactNode,
  useCallback,
  useContext,
  useEffect,
  useMemo,
  useRef,
  useState,
} from 'react';

import { monotonicNow } from '@/platform/clock';
import { setPageLanguage } from '@/platform/pageLanguage';
import { inTime } from '@/runtime/network/abortSignals';
import { StoredRecord } from '@/runtime/storage/StoredRecord';
import { currentStartupMetricRun, recordStartupMetric } from '@/runtime/telemetry/startupMetrics';

import type { MessageCatalog, MessageKey } from './catalogs/messageCatalog';
import { loadLocaleCatalog } from './localeCatalogs';
import { isLocale, type Locale, resolveDeviceLocale } from './locales';
import { syncNewestPreferredLanguage } from './preferredLanguageApi';
import { translate } from './translate';

const LOCALE_PREFERENCE_DEADLINE_MS = 150;
const LOCALE_LOAD_DEADLINE_MS = 1800;
const LOCALE_STARTUP_LOAD_DEADLINE_MS = 1650;
const preference = new StoredRecord({
  name: 'alpinix.locale',
  isText: true,
  read: (stored) => (isLocale(stored) ? stored : undefined),
});

export type Translate = (key: MessageKey) => string;

export interface I18nContextValue {
  locale: Locale;
  /** Whether a catalog has been loaded; never becomes false again. */
  ready: boolean;
  /** Whether the latest load failed and no catalog was loaded before. */
  loadError: boolean;
  setLocale: (locale: Locale) => void;
  retryLoad: () => void;
  /** Returns the text with its placeholders, which fill.ts replaces. */
  t: Translate;
}

/** Exported for tests, which provide their own value. */
export const I18nContext = createContext<I18nContextValue | null>(null);

interface Shown {
  locale: Locale;
  catalog: MessageCatalog | null;
  loadError: boolean;
}

export function I18nProvider({ children }: { children: ReactNode }) {
  const [shown, setShown] = useState<Shown>(() => ({
    locale: resolveDeviceLocale(),
    catalog: null,
    loadError: false,
  }));
  const requested = useRef<Locale>(shown.locale);
  const newestLoad = useRef(0);
  const hasChosen = useRef(false);

  /** Loads a catalog and shows it, unless a newer load has started. Returns whether it is shown. */
  const load = useCallback(async (locale: Locale, deadline: number): Promise<boolean> => {
    newestLoad.current += 1;
    const thisLoad = newestLoad.current;
    const metric = {
      stage: 'locale',
      startedAt: monotonicNow(),
      traceId: currentStartupMetricRun().traceId,
    } as const;
    requested.current = locale;
    setShown((before) => ({ ...before, loadError: false }));
    try {
      const catalog = await inTime(null, deadline, () => loadLocaleCatalog(locale));
      if (!catalog) throw new Error('LOCALE_CATALOG_TIMEOUT');
      if (thisLoad !== newestLoad.current) return false;
      setShown({ locale, catalog, loadError: false });
      void recordStartupMetric({ ...metric, outcome: 'success' });
      return true;
    } catch {
      if (thisLoad !== newestLoad.current) return false;
      setShown((before) => ({ ...before, loadError: before.catalog === null }));
      void recordStartupMetric({ ...metric, outcome: 'error', errorCode: 'LOCALE_UNAVAILABLE' });
      return false;
    }
  }, []);

  useEffect(() => {
    const start = (locale: Locale) => {
      // A language that was chosen meanwhile takes precedence over the stored one.
      if (!hasChosen.current) void load(locale, LOCALE_STARTUP_LOAD_DEADLINE_MS);
    };
    const reading = preference.read();
    const readInTime = inTime(null, LOCALE_PREFERENCE_DEADLINE_MS, async () => ({
      chosen: await reading,
    }));
    void readInTime.then((read) => {
      start(read?.chosen ?? resolveDeviceLocale());
      // If reading the choice takes too long, start with the device's language and switch later.
      if (!read) void reading.then((chosen) => chosen && start(chosen));
    });
  }, [load]);

  const setLocale = useCallback(
    (locale: Locale) => {
      if (!isLocale(locale)) return;
      hasChosen.current = true;
      void load(locale, LOCALE_LOAD_DEADLINE_MS).then((applied) => {
        if (!applied || requested.current !== locale) return;
        void preference.write(locale);
        void syncNewestPreferredLanguage(locale);
      });
    },
    [load],
  );

  const retryLoad = useCallback(() => {
    void load(requested.current, LOCALE_LOAD_DEADLINE_MS);
  }, [load]);

  const { locale, catalog, loadError } = shown;
  // On a slow connection the catalog may arrive after the deadline, and is then used without a
  // retry by the user.
  useEffect(() => {
    if (!loadError) return undefined;
    let isWaiting = true;
    loadLocaleCatalog(requested.current).then(
      () => isWaiting && retryLoad(),
      () => undefined,
    );
    return () => {
      isWaiting = false;
    };
  }, [loadError, retryLoad]);
  useEffect(() => setPageLanguage(locale), [locale]);
  const t = useCallback<Translate>((key) => translate(catalog, locale, key), [catalog, locale]);
  const value = useMemo<I18nContextValue>(
    () => ({ locale, ready: catalog !== null, loadError, setLocale, retryLoad, t }),
    [locale, catalog, loadError, setLocale, retryLoad, t],
  );
  return <I18nContext.Provider value={value}>{children}</I18nContext.Provider>;
}

export function useI18n(): I18nContextValue {
  const value = useContext(I18nContext);
  if (!value) throw new Error('useI18n must be used within an I18nProvider');
  return value;
}
