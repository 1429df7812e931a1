import { exchangeRates } from '../data/exchangeRates';

export const fractionDigitsOf = (currency: string): number => (currency === 'JPY' ? 0 : 2);

/** Converts an amount to the currency's smallest unit. */
export const inMinorUnits = (amount: number, currency: string): number =>
  Math.round(amount * 10 ** fractionDigitsOf(currency));

export const roundMoney = (amount: number, currency: string): number =>
  inMinorUnits(amount, currency) / 10 ** fractionDigitsOf(currency);

/** The value of one yen in a currency. */
export function yenWorth(currency: string): number {
  const rate = exchangeRates.get(currency);
  if (rate === undefined) throw new Error(`There is no exchange rate for ${currency}`);
  return rate;
}

export const inYen = (amount: number, currency: string): number =>
  Math.round(amount / yenWorth(currency));
