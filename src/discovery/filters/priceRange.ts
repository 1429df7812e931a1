import type { Translate } from '@/i18n/I18nProvider';
import { unbroken } from '@/i18n/unbroken';

/**
 * Limits in yen, as strings of digits so that they can be compared with the options. An empty
 * string means no limit.
 */
export interface PriceRange {
  minPrice: string;
  maxPrice: string;
}

/** An empty string removes the limit. */
export const MIN_PRICE_QUICK_VALUES = ['', '10000', '15000', '20000', '25000', '30000'];
export const MAX_PRICE_QUICK_VALUES = ['30000', '35000', '40000', '45000', '50000', ''];

/** Sets a limit. If that would leave no valid range, the other limit is removed. */
export function withMinPrice({ maxPrice }: PriceRange, minPrice: string): PriceRange {
  const passes = minPrice !== '' && maxPrice !== '' && Number(minPrice) >= Number(maxPrice);
  return { minPrice, maxPrice: passes ? '' : maxPrice };
}

export function withMaxPrice({ minPrice }: PriceRange, maxPrice: string): PriceRange {
  const passes = minPrice !== '' && maxPrice !== '' && Number(maxPrice) <= Number(minPrice);
  return { minPrice: passes ? '' : minPrice, maxPrice };
}

type FormatPrice = (amount: number) => string;

/** A range may wrap onto two lines, but never between a currency and its number. */
const amountText = (bound: string, format: FormatPrice) => unbroken(format(Number(bound)));

/** The label of a range in a list of options. */
export function priceRangeText(range: PriceRange, t: Translate, format: FormatPrice): string {
  const { minPrice, maxPrice } = range;
  if (minPrice && !maxPrice) return `${amountText(minPrice, format)}+`;
  return chosenPriceText(range, t, format);
}

/** The label of the selected range. */
export function chosenPriceText(
  { minPrice, maxPrice }: PriceRange,
  t: Translate,
  format: FormatPrice,
): string {
  if (minPrice && maxPrice)
    return `${amountText(minPrice, format)}-${amountText(maxPrice, format)}`;
  if (maxPrice) return `${t('search.maxPrice')} ${amountText(maxPrice, format)}`;
  if (minPrice) return `${t('search.minPrice')} ${amountText(minPrice, format)}`;
  return t('search.priceAny');
}
