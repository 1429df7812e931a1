import { formatNumber } from '@/domain/formatters';

const SYMBOLS: Readonly<Record<string, string>> = { JPY: '¥', HKD: 'HK$', USD: '$', EUR: '€' };

/** Amounts in whole units of the currency. The learner pays the sum of the other two. */
interface PricingEstimate {
  studentPays: number;
  fee: number;
  coachReceives: number;
}

const wholeAmount = (amount: number) =>
  Number.isFinite(amount) ? Math.max(0, Math.round(amount)) : 0;

export function calculatePricingEstimate(
  price: number,
  commissionPercent: number,
): PricingEstimate {
  const studentPays = wholeAmount(price);
  const percent = Number.isFinite(commissionPercent) ? Math.min(100, commissionPercent) : 0;
  const fee = wholeAmount((studentPays * percent) / 100);
  return { studentPays, fee, coachReceives: studentPays - fee };
}

/**
 * Suggests both bounds and a round price between them, if there is one. Narrow bounds, such as
 * those in euros, may not contain a round price.
 */
export function pricingSuggestions(min: number, max: number): number[] {
  const midpoint = Math.round((min + max) / 200) * 100;
  return [...new Set([min, midpoint, max])].filter((price) => price >= min && price <= max);
}

export const currencySymbol = (currency: string): string => SYMBOLS[currency] ?? `${currency} `;

/** Prices are in the currency of the coach's resorts and are never converted. */
export function formatPricingAmount(amount: number, currency: string, locale: string): string {
  return currencySymbol(currency) + formatNumber(wholeAmount(amount), locale);
}
