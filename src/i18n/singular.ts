import type { Locale } from './locales';

/**
 * The catalogs write each counted text once, in the plural, which is all that Chinese needs. For a
 * count of one, English takes the given singular instead.
 */
export function textForCount(
  locale: Locale,
  count: number,
  text: string,
  englishSingular: string,
): string {
  return locale === 'en' && count === 1 ? englishSingular : text;
}
