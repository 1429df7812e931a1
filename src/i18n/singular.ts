import type { Locale } from './locales';

/**
 * Returns a text for a count. The catalogs contain only the plural, which is all that Chinese
 * needs; for a count of one, English uses the given singular.
 */
export function textForCount(
  locale: Locale,
  count: number,
  text: string,
  englishSingular: string,
): string {
  return locale === 'en' && count === 1 ? englishSingular : text;
}
