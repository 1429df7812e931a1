/*
 * Checks how the provider chooses a language, loads its catalog and falls back when storage or a
 * catalog is slow or fails. The tests replace the catalog loaders with timed ones and move a fake
 * clock, so the time limits can be checked to within milliseconds. Storage is used for real unless
 * a test delays it. The mocked start-up metric and language sync show what was reported and sent.
 */
import { act, renderHook } from '@testing-library/react-native';

import { preferredLocales } from '@/platform/device/deviceLocales';
import { keyValueStore } from '@/platform/keyValueStore';
import { recordStartupMetric } from '@/runtime/telemetry/startupMetrics';

import { enCatalog } from './catalogs/en';
import { zhCnCatalog } from './catalogs/zh-CN';
import { zhTwCatalog } from './catalogs/zh-TW';
import { I18nProvider, useI18n } from './I18nProvider';
import { LOCALE_CATALOG_LOADERS } from './localeCatalogs';
import type { Locale } from './locales';
import { syncNewestPreferredLanguage } from './preferredLanguageApi';

jest.mock('@/platform/device/deviceLocales', () => ({ preferredLocales: jest.fn() }));
jest.mock('@/runtime/telemetry/startupMetrics', () => ({
  currentStartupMetricRun: () => ({ traceId: 'trace' }),
  recordStartupMetric: jest.fn(),
}));
jest.mock('./preferredLanguageApi', () => ({ syncNewestPreferredLanguage: jest.fn() }));

const CATALOGS = { en: enCatalog, 'zh-CN': zhCnCatalog, 'zh-TW': zhTwCatalog };
/**
 * One text that exists only in the full catalogs, and so shows which catalog is in use.
 */
const RETRY = {
  en: enCatalog.common.retry,
  'zh-CN': zhCnCatalog.common.retry,
  'zh-TW': zhTwCatalog.common.retry,
};

/** Lets a catalog load after some time, or fail. */
function catalogTakes(locale: Locale, milliseconds: number | 'fails') {
  // Replaces only this language's loader; a later call for the same language overrides the earlier
  // one.
  jest.spyOn(LOCALE_CATALOG_LOADERS, locale).mockImplementation(async () => {
    if (milliseconds === 'fails') throw new Error('No such file');
    await new Promise((resolve) => setTimeout(resolve, milliseconds));
    return CATALOGS[locale];
  });
}

/**
 * Runs inside act, because catalogs that load meanwhile update the provider's state.
 */
const advance = (milliseconds: number) => act(() => jest.advanceTimersByTimeAsync(milliseconds));

/**
 * With 0 ms only the pending promises settle. The catalogs take 10 ms by default, so the provider
 * is not ready yet.
 */
async function start(milliseconds = 0) {
  const { result } = renderHook(useI18n, { wrapper: I18nProvider });
  await advance(milliseconds);
  return result;
}

/**
 * Lists the outcomes in the order they were recorded, for start-up and later changes alike.
 */
const outcomes = () => jest.mocked(recordStartupMetric).mock.calls.map(([{ outcome }]) => outcome);

beforeEach(async () => {
  jest.useFakeTimers();
  // The device reports a script in its tag, which has to be matched to the catalog "zh-CN".
  jest.mocked(preferredLocales).mockReturnValue([{ languageTag: 'zh-Hans-CN', regionCode: 'CN' }]);
  jest.mocked(recordStartupMetric).mockReset().mockResolvedValue();
  jest.mocked(syncNewestPreferredLanguage).mockReset().mockResolvedValue();
  await keyValueStore.removeItem('alpinix.locale');
  for (const locale of ['en', 'zh-CN', 'zh-TW'] as const) catalogTakes(locale, 10);
});

afterEach(() => {
  // Restores the real loaders and storage, which the spies would otherwise keep replacing in later
  // tests.
  jest.restoreAllMocks();
  jest.useRealTimers();
});

describe('at the start', () => {
  test('shows the start-up texts in the device language until the chosen one has loaded', async () => {
    await keyValueStore.setItem('alpinix.locale', 'en');
    const i18n = await start();
    expect(i18n.current).toMatchObject({ locale: 'zh-CN', ready: false, loadError: false });
    // This text is available before any catalog has loaded.
    expect(i18n.current.t('minimumVersion.updateTitle')).toBe('需要更新');
    // A key outside the start-up texts is returned as it is, rather than as an empty text.
    expect(i18n.current.t('common.retry')).toBe('common.retry');

    await advance(10);
    expect(i18n.current).toMatchObject({ locale: 'en', ready: true });
    expect(i18n.current.t('common.retry')).toBe(RETRY.en);
    expect(recordStartupMetric).toHaveBeenCalledWith(
      expect.objectContaining({ stage: 'locale', outcome: 'success', traceId: 'trace' }),
    );
    // Restoring a stored language is not a new choice, so nothing is sent.
    expect(syncNewestPreferredLanguage).not.toHaveBeenCalled();
  });

  // The stored name has to match exactly, including its case. Otherwise the device language is
  // used.
  test.each(['zh-cn', 'fr'])('ignores a stored language called %s', async (stored) => {
    await keyValueStore.setItem('alpinix.locale', stored);
    expect((await start(10)).current.locale).toBe('zh-CN');
  });

  test('starts after 150 ms without the stored language, and switches to it later', async () => {
    // The read takes a second; setTimeout passes "en" on to resolve as its result.
    jest
      .spyOn(keyValueStore, 'getItem')
      .mockReturnValue(new Promise((resolve) => setTimeout(resolve, 1_000, 'en')));
    const i18n = await start(149);
    expect(i18n.current.ready).toBe(false);
    // The clock is now at 199 ms: 150 ms of waiting for storage and 10 ms for the catalog have
    // passed.
    await advance(50);
    expect(i18n.current).toMatchObject({ locale: 'zh-CN', ready: true });
    // At 1199 ms the stored value has arrived and its catalog has had time to load.
    await advance(1_000);
    expect(i18n.current).toMatchObject({ locale: 'en', ready: true });
  });

  test('reports an error when no catalog loads within 1650 ms, and can retry', async () => {
    // One millisecond over the limit, so that the error appears although the load has not failed.
    catalogTakes('zh-CN', 1651);
    const i18n = await start(1649);
    expect(i18n.current.loadError).toBe(false);
    await advance(10);
    expect(i18n.current).toMatchObject({ ready: false, loadError: true });
    expect(outcomes()).toEqual(['error']);

    act(() => i18n.current.retryLoad());
    // The error disappears at once, before the new attempt has ended.
    expect(i18n.current.loadError).toBe(false);
    await advance(1651);
    expect(i18n.current).toMatchObject({ locale: 'zh-CN', ready: true, loadError: false });
    // The language came from the device, so it must not be stored as if the user had chosen it.
    expect(await keyValueStore.getItem('alpinix.locale')).toBeNull();
  });

  test('recovers by itself when the catalog loads later than that', async () => {
    catalogTakes('zh-CN', 2000);
    const i18n = await start(1660);
    expect(i18n.current).toMatchObject({ ready: false, loadError: true });
    // A loaded module is available at once from then on.
    catalogTakes('zh-CN', 0);
    // Nothing calls retryLoad here: the late catalog alone has to clear the error.
    await advance(2010);
    expect(i18n.current).toMatchObject({ locale: 'zh-CN', ready: true, loadError: false });
  });

  test('a language chosen meanwhile takes precedence over the stored one', async () => {
    await keyValueStore.setItem('alpinix.locale', 'en');
    const { result } = renderHook(useI18n, { wrapper: I18nProvider });
    // Called before the clock moves, while the stored language has not been applied yet.
    act(() => result.current.setLocale('zh-TW'));
    await advance(50);
    expect(result.current.locale).toBe('zh-TW');
  });
});

describe('changing the language', () => {
  test('shows it, stores it and sends it to the backend', async () => {
    const i18n = await start(10);
    const { setLocale } = i18n.current;
    act(() => setLocale('zh-TW'));
    // Until the new catalog has loaded, the old language stays in use and ready remains true, so
    // the app does not return to its loading state.
    expect(i18n.current).toMatchObject({ locale: 'zh-CN', ready: true });
    await advance(10);
    expect(i18n.current.t('common.retry')).toBe(RETRY['zh-TW']);
    // The function stays the same after a change of language, so components can list it as a
    // dependency without extra effects.
    expect(i18n.current.setLocale).toBe(setLocale);
    expect(await keyValueStore.getItem('alpinix.locale')).toBe('zh-TW');
    expect(syncNewestPreferredLanguage).toHaveBeenCalledWith('zh-TW');
  });

  test('uses only the latest choice, whichever catalog loads last', async () => {
    const i18n = await start(10);
    // English now needs 100 ms against 10 ms, so the language chosen first finishes last.
    catalogTakes('en', 100);
    act(() => i18n.current.setLocale('en'));
    act(() => i18n.current.setLocale('zh-TW'));
    await advance(200);
    expect(i18n.current.locale).toBe('zh-TW');
    expect(await keyValueStore.getItem('alpinix.locale')).toBe('zh-TW');
    expect(syncNewestPreferredLanguage).toHaveBeenCalledTimes(1);
    // One success belongs to the start and one to "zh-TW". The replaced choice records nothing.
    expect(outcomes()).toEqual(['success', 'success']);
  });

  test('uses English when a catalog does not load, and stores the choice', async () => {
    const i18n = await start(10);
    catalogTakes('zh-TW', 'fails');
    act(() => i18n.current.setLocale('zh-TW'));
    await advance(10);
    // The language is still the chosen one; only its texts are taken from the English catalog.
    expect(i18n.current.locale).toBe('zh-TW');
    expect(i18n.current.t('common.retry')).toBe(RETRY.en);
    expect(await keyValueStore.getItem('alpinix.locale')).toBe('zh-TW');
  });

  // English is itself the fallback, so when it fails there is no catalog left to show.
  test('a failure does not change the language', async () => {
    const i18n = await start(10);
    catalogTakes('en', 'fails');
    act(() => i18n.current.setLocale('en'));
    await advance(0);
    // An error screen would be wrong here, since the previous catalog still works; loadError stays
    // false.
    expect(i18n.current).toMatchObject({ locale: 'zh-CN', ready: true, loadError: false });
    expect(outcomes()).toEqual(['success', 'error']);
    // The choice is neither stored nor sent, so the next start does not try it again.
    expect(await keyValueStore.getItem('alpinix.locale')).toBeNull();
    expect(syncNewestPreferredLanguage).not.toHaveBeenCalled();
  });
});
