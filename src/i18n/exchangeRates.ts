import { fieldsOf } from '@/domain/fields';
import { keyValueStore } from '@/platform/keyValueStore';
import { TimedSignal } from '@/runtime/network/TimedSignal';
import { fetchWebApi } from '@/runtime/network/webApiClient';

import { type DisplayCurrencyRates, normalizeCurrencyRates } from './currencyConversion';

const RATES_KEY = 'alpinix.currency.rates';
const FRESH_MS = 300_000;
const LOAD_MS = 8_000;
const RATES_PATH = '/api/fx/rates?from=JPY&to=USD,EUR,CNY,TWD,HKD';

/** Returns recent rates from the device, or else from the server; null if there are none. */
export async function loadExchangeRates(
  unmounted: AbortSignal,
): Promise<DisplayCurrencyRates | null> {
  const load = new TimedSignal(unmounted, LOAD_MS, 'rates_timeout');
  try {
    return (await readStoredRates()) ?? (await fetchRates(load.signal));
  } catch {
    return null;
  } finally {
    load.release();
  }
}

async function readStoredRates(): Promise<DisplayCurrencyRates | null> {
  try {
    const text = await keyValueStore.getItem(RATES_KEY);
    const record: { rates?: unknown; timestamp?: unknown } = Object(JSON.parse(text ?? ''));
    const { rates, timestamp } = record;
    const isFresh = typeof timestamp === 'number' && Date.now() - timestamp < FRESH_MS;
    return isFresh ? normalizeCurrencyRates(rates) : null;
  } catch {
    return null;
  }
}

async function fetchRates(signal: AbortSignal): Promise<DisplayCurrencyRates | null> {
  const result = await fetchWebApi(
    RATES_PATH,
    { headers: { Accept: 'application/json' }, signal },
    {
      totalDeadlineMs: LOAD_MS,
      attemptTimeoutMs: LOAD_MS,
      maxRetries: 0,
      // These failures must not open the circuit breaker: the rates are optional, and the rest of
      // this API area does not depend on them.
      circuitBreaker: 'caller_managed',
    },
  );
  const rates = normalizeCurrencyRates(result.ok ? fieldsOf(result.data).rates : undefined);
  if (rates) await storeRates(rates);
  return rates;
}

async function storeRates(rates: DisplayCurrencyRates) {
  const record = JSON.stringify({ rates, timestamp: Date.now() });
  await keyValueStore.setItem(RATES_KEY, record).catch(() => undefined);
}
