/** The currencies that prices can be shown in, in the order in which they are offered. */
export const DISPLAY_CURRENCY_CODES = ['JPY', 'USD', 'EUR', 'CNY', 'TWD', 'HKD'] as const;

export type DisplayCurrencyCode = (typeof DISPLAY_CURRENCY_CODES)[number];

/** What one yen is worth in each other currency. */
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

/** Does not round. An amount that cannot be converted stays as it is; one that is none is 0. */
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

/** The valid ones of a server's or a stored record's rates over the built-in ones; null without. */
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
