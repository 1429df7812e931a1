import { exchangeRates } from '../exchangeRates';
import { currencyOf } from '../resorts';
import type { Coach } from './coach';

export interface YenPrices {
  private: number;
  group: number | null;
}

function inYen(amount: number, currency: string): number {
  const rate = exchangeRates.get(currency);
  if (rate === undefined) throw new Error(`There is no exchange rate for ${currency}`);
  return Math.round(amount / rate);
}

/**
 * What an hour costs in yen; nothing while the price is unconfirmed at any resort in question:
 * those that somebody asks for, or else all of the coach's.
 */
export function pricesInYen(coach: Coach, resortIds: string[] = []): YenPrices | undefined {
  const { resorts, unpricedResorts = [], prices } = coach;
  const asked = resorts.filter(({ id }) => resortIds.includes(id));
  const inQuestion = asked.length > 0 ? asked : resorts;
  const [main] = inQuestion;
  if (!main || inQuestion.some((resort) => unpricedResorts.includes(resort))) return undefined;
  const currency = currencyOf(main);
  return {
    private: inYen(prices.private, currency),
    group: prices.group ? inYen(prices.group.price, currency) : null,
  };
}
