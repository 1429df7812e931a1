import type { Translate } from '@/i18n/I18nProvider';
import { unbroken } from '@/i18n/unbroken';

/** Bounds in yen, written in digits so that they compare with the choices; empty while open. */
export interface PriceRange {
  minPrice: string;
  maxPrice: string;
}

/** The empty text leaves the bound open. */
export const MIN_PRICE_QUICK_VALUES = ['', '10000', '15000', '20000', '25000', '30000'];
export const MAX_PRICE_QUICK_VALUES = ['30000', '35000', '40000', '45000', '50000', ''];

/** A bound that would meet the other one or pass it opens that one. */
export function withMinPrice({ maxPrice }: PriceRange, minPrice: string): PriceRange {
  const passes = minPrice !== '' && maxPrice !== '' && Number(minPrice) >= Number(maxPrice);
  return { minPrice, maxPrice: passes ? '' : maxPrice };
}

export function withMaxPrice({ minPrice }: PriceRange, maxPrice: string): PriceRange {
  const passes = minPrice !== '' && maxPrice !== '' && Number(maxPrice) <= Number(minPrice);
  return { minPrice: passes ? '' : minPrice, maxPrice };
}

type FormatPrice = (amount: number) => string;

/** A range may take two lines, but no currency is parted from its number. */
const amountText = (bound: string, format: FormatPrice) => unbroken(format(Number(bound)));

/** A range as one of several to choose from. */
export function priceRangeText(range: PriceRange, t: Translate, format: FormatPrice): string {
  const { minPrice, maxPrice } = range;
  if (minPrice && !maxPrice) return `${amountText(minPrice, format)}+`;
  return chosenPriceText(range, t, format);
}

/** The range that is chosen. */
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
