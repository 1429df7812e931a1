import { isWithinLast } from '@/domain/durations';
import { countOf, fieldsOf } from '@/domain/fields';
import { inTime } from '@/runtime/network/abortSignals';
import { callApi } from '@/runtime/network/apiClient';
import { StoredRecord } from '@/runtime/storage/StoredRecord';

import { type DisplayCurrencyRates, normalizeCurrencyRates } from './currencyConversion';

const FRESH_MS = 300_000;
const LOAD_MS = 8_000;
const RATES_PATH = '/api/fx/rates?from=JPY&to=USD,EUR,CNY,TWD,HKD';

const recentRates = new StoredRecord({
  name: 'alpinix.currency.rates',
  read(stored) {
    const record = fieldsOf(stored);
    const timestamp = countOf(record.timestamp);
    const rates = normalizeCurrencyRates(record.rates);
    return rates && isWithinLast(FRESH_MS, timestamp) ? { rates, timestamp } : undefined;
  },
});

/** Returns recent rates from the device, or else from the server; null if there are none. */
export async function loadExchangeRates(
  unmounted: AbortSignal,
): Promise<DisplayCurrencyRates | null> {
  const load = async (signal: AbortSignal) =>
    (await recentRates.read())?.rates ?? (await fetchRates(signal));
  return (await inTime(unmounted, LOAD_MS, load).catch(() => null)) ?? null;
}

async function fetchRates(signal: AbortSignal): Promise<DisplayCurrencyRates | null> {
  const result = await callApi(RATES_PATH, {
    signal,
    headers: { Accept: 'application/json' },
    policy: {
      requiresSession: false,
      totalDeadlineMs: LOAD_MS,
      maxRetries: 0,
      // These failures must not open the circuit breaker: the rates are optional, and the rest of
      // this API area does not depend on them.
      circuitBreaker: 'caller_managed',
    },
  });
  const rates = normalizeCurrencyRates(result.ok ? result.data.rates : undefined);
  if (rates) await recentRates.write({ rates, timestamp: Date.now() });
  return rates;
}
