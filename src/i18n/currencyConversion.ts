/** The currencies in which prices can be shown, in the order in which they are offered. */
export const DISPLAY_CURRENCY_CODES = ['JPY', 'USD', 'EUR', 'CNY', 'TWD', 'HKD'] as const;

export type DisplayCurrencyCode = (typeof DISPLAY_CURRENCY_CODES)[number];

/** The value of one yen in each other currency. */
export type DisplayCurrencyRates = Record<Exclude<DisplayCurrencyCode, 'JPY'>, number>;

export const FALLBACK_RATES: DisplayCurrencyRates = {
  USD: 0.0067,
  EUR: 0.0062,
  CNY: 0.04233,
  TWD: 0.21,
  HKD: 0.052,
};

export function isDisplayCurrency(code: unknown): code is DisplayCurrencyCode {
  return DISPLAY_CURRENCY_CODES.some((known) => known === code);
}

export const asCurrencyCode = (code: string | null | undefined) =>
  (code ?? '').trim().toUpperCase();

/**
 * Converts an amount without rounding it. Amounts in unknown currencies are returned unchanged, and
 * invalid ones as 0.
 */
export function convertCurrencyAmount(
  amount: number | null | undefined,
  from: string | null | undefined,
  to: DisplayCurrencyCode,
  rates: DisplayCurrencyRates = FALLBACK_RATES,
): number {
  if (typeof amount !== 'number' || !Number.isFinite(amount)) return 0;
  const source = asCurrencyCode(from);
  if (!isDisplayCurrency(source) || source === to) return amount;
  const perYen = { JPY: 1, ...rates };
  return (amount / perYen[source]) * perYen[to];
}

/**
 * Returns the valid rates of a server's response or a stored record, completed with the built-in
 * ones; null if none is valid.
 */
export function normalizeCurrencyRates(input: unknown): DisplayCurrencyRates | null {
  const given: Record<string, unknown> = Object(input);
  const rates = { ...FALLBACK_RATES };
  let hasValidRate = false;
  for (const code of DISPLAY_CURRENCY_CODES) {
    const rate = Number(given[code]);
    if (code === 'JPY' || !Number.isFinite(rate) || rate <= 0) continue;
    rates[code] = rate;
    hasValidRate = true;
  }
  return hasValidRate ? rates : null;
}
