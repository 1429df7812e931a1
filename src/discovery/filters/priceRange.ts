import type { Translate } from '@/i18n/I18nProvider';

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

/** A range as one of several to choose from. */
export function priceRangeText(range: PriceRange, t: Translate, format: FormatPrice): string {
  const { minPrice, maxPrice } = range;
  return minPrice && !maxPrice ? `${format(Number(minPrice))}+` : chosenPriceText(range, t, format);
}

/** The range that is chosen. */
export function chosenPriceText(
  { minPrice, maxPrice }: PriceRange,
  t: Translate,
  format: FormatPrice,
): string {
  if (minPrice && maxPrice) return `${format(Number(minPrice))}-${format(Number(maxPrice))}`;
  if (maxPrice) return `${t('search.maxPrice')} ${format(Number(maxPrice))}`;
  if (minPrice) return `${t('search.minPrice')} ${format(Number(minPrice))}`;
  return t('search.priceAny');
}
