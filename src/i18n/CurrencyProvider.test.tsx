/*
 * Runs the provider through its hook and checks where its rates and its currency come from. The
 * device regions and the web API are mocked; stored values go through the key-value store, and
 * connection changes through the network runtime. Each test starts offline at a fixed time with
 * USD stored, so a price in dollars shows which rate was used: US$10.00 for 1000 yen means the
 * loaded or stored rate 0.01, and US$6.70 the built-in one.
 */
import { act, renderHook } from '@testing-library/react-native';

import { preferredLocales } from '@/platform/device/deviceLocales';
import { keyValueStore } from '@/platform/keyValueStore';
import { mobileNetworkRuntime } from '@/runtime/network/mobileNetworkRuntime';
import { fetchWebApi } from '@/runtime/network/webApiClient';

import { CurrencyProvider, useCurrency } from './CurrencyProvider';

jest.mock('@/platform/device/deviceLocales', () => ({ preferredLocales: jest.fn(() => []) }));
jest.mock('@/runtime/network/webApiClient', () => ({ fetchWebApi: jest.fn() }));

const RATES_KEY = 'alpinix.currency.rates';
const request = jest.mocked(fetchWebApi);
const OFFLINE = { ok: false, status: 0, error: 'network_offline', failure: 'offline' } as const;

/**
 * Advancing by 0 ms runs no later timers but lets the pending reads and requests settle, inside
 * act so that React applies their state updates.
 */
const mount = async () => {
  const view = renderHook(useCurrency, { wrapper: CurrencyProvider });
  await act(() => jest.advanceTimersByTimeAsync(0));
  return view;
};
const storeRates = (timestamp: number) =>
  keyValueStore.setItem(RATES_KEY, JSON.stringify({ rates: { USD: 0.01 }, timestamp }));

beforeEach(async () => {
  // The fixed time makes the stored timestamp and the ages below exact.
  jest.useFakeTimers({ now: 1_000_000 });
  request.mockReset().mockResolvedValue(OFFLINE);
  await keyValueStore.removeItem(RATES_KEY);
  await keyValueStore.setItem('alpinix.currency', 'USD');
});
afterEach(() => jest.useRealTimers());

test('loads the rates once, shows prices with them and stores them', async () => {
  request.mockResolvedValue({ ok: true, data: { rates: { USD: 0.01 } } });
  const { result } = await mount();
  expect(result.current.formatJpy(1000)).toBe('US$10.00');
  expect(request).toHaveBeenCalledTimes(1);
  expect(request).toHaveBeenCalledWith(
    '/api/fx/rates?from=JPY&to=USD,EUR,CNY,TWD,HKD',
    expect.anything(),
    expect.objectContaining({ totalDeadlineMs: 8000, circuitBreaker: 'caller_managed' }),
  );
  // The response has only USD. The other rates are filled in from the built-in ones, so that what
  // is stored is complete.
  expect(await keyValueStore.getItem(RATES_KEY)).toBe(
    '{"rates":{"USD":0.01,"EUR":0.0062,"CNY":0.04233,"TWD":0.21,"HKD":0.052},"timestamp":1000000}',
  );
});

// Stored rates are used for less than five minutes: at 300,000 ms they are requested again. A
// negative age means a timestamp in the future, which counts as outdated too. As the request fails
// here, the price comes from the built-in rate, not from the outdated one.
test.each([
  [299_999, 0, 'US$10.00'],
  [300_000, 1, 'US$6.70'],
  [-5_000, 1, 'US$6.70'],
])('stored rates that are %p ms old lead to %p requests', async (age, requests, price) => {
  await storeRates(1_000_000 - age);
  const { result } = await mount();
  expect(request).toHaveBeenCalledTimes(requests);
  expect(result.current.formatJpy(1000)).toBe(price);
});

test('loads the rates again when the connection returns after a failure, but not after a success', async () => {
  const { result } = await mount();
  expect(result.current.formatJpy(1000)).toBe('US$6.70');
  request.mockResolvedValue({ ok: true, data: { rates: { USD: 0.01 } } });
  // The first return to the network loads the rates, which ends the subscription; the second must
  // not request them again. With the failed attempt at mounting, that makes two requests.
  for (const isOnline of [false, true, false, true]) {
    mobileNetworkRuntime.setOnline(isOnline);
    await act(() => jest.advanceTimersByTimeAsync(1000));
  }
  expect(result.current.formatJpy(1000)).toBe('US$10.00');
  expect(request).toHaveBeenCalledTimes(2);
});

test('without valid rates, prices use the built-in ones', async () => {
  request.mockResolvedValue({ ok: true, data: { message: 'none' } });
  const { result } = await mount();
  expect(result.current.formatJpy(1000)).toBe('US$6.70');
  // An unusable response must not be stored, or the next start would read it as rates.
  expect(await keyValueStore.getItem(RATES_KEY)).toBeNull();
});

// "eur" is not a valid choice because of its case, so the region decides, whereas a region is
// accepted in lower case. GB is not listed and gets JPY.
test.each([
  ['MO', 'eur', 'HKD'],
  ['de', null, 'EUR'],
  ['GB', null, 'JPY'],
  [null, 'CNY', 'CNY'],
])('region %p with the stored choice %p starts with %p', async (regionCode, stored, currency) => {
  jest.mocked(preferredLocales).mockReturnValue([{ languageTag: 'en', regionCode }]);
  await keyValueStore.setItem('alpinix.currency', stored ?? '');
  const { result } = await mount();
  expect(result.current.currency).toBe(currency);

  await act(async () => result.current.setCurrency('TWD'));
  // 100 yen at the built-in rate of 0.21 are 21.00.
  expect(result.current.formatJpy(100)).toBe('TWD 21.00');
  expect(await keyValueStore.getItem('alpinix.currency')).toBe('TWD');
});

test('throws without its provider', () => {
  // React also logs an error thrown while rendering; this keeps it out of the test output.
  jest.spyOn(console, 'error').mockImplementation(() => undefined);
  expect(() => renderHook(useCurrency)).toThrow(
    'useCurrency must be used within a CurrencyProvider',
  );
});
