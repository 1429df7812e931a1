import { keyValueStore } from '@/platform/keyValueStore';
import { delay, timedSignal } from '@/runtime/network/abortSignals';
import { fetchWebApiResponse } from '@/runtime/network/webApiClient';

import { type DisplayCurrencyRates, normalizeCurrencyRates } from './currencyConversion';

const RATES_KEY = 'alpinix.currency.rates';
const FRESH_MS = 300_000;
const LOAD_MS = 8_000;
const OWNER_CHANGE_WAIT_MS = 250;
const RATES_PATH = '/api/fx/rates?from=JPY&to=USD,EUR,CNY,TWD,HKD';

/** Fresh rates from the device, else from the server; null when there are none to be had. */
export async function loadExchangeRates(
  unmounted: AbortSignal,
): Promise<DisplayCurrencyRates | null> {
  const load = timedSignal(unmounted, LOAD_MS, 'rates_timeout');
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
  let body = await requestRates(signal);
  while (body === 'owner_changed') {
    await delay(OWNER_CHANGE_WAIT_MS, signal);
    body = await requestRates(signal);
  }
  const answer: { rates?: unknown } = Object(body);
  const rates = normalizeCurrencyRates(answer.rates);
  if (rates) await storeRates(rates);
  return rates;
}

/**
 * The answer's body, or none. Every request ends when the signed-in user, or the guest, is first
 * reported, which at start happens while this one is under way.
 */
async function requestRates(signal: AbortSignal): Promise<unknown> {
  const answer = await fetchWebApiResponse(
    RATES_PATH,
    { headers: { Accept: 'application/json' }, signal },
    { totalDeadlineMs: LOAD_MS, attemptTimeoutMs: LOAD_MS, maxRetries: 0 },
  );
  if (!answer.response) return answer.failure === 'aborted' ? 'owner_changed' : undefined;
  const body = answer.ok ? await answer.readJson().catch(() => undefined) : undefined;
  return answer.isCurrent() ? body : 'owner_changed';
}

async function storeRates(rates: DisplayCurrencyRates) {
  const record = JSON.stringify({ rates, timestamp: Date.now() });
  await keyValueStore.setItem(RATES_KEY, record).catch(() => undefined);
}
