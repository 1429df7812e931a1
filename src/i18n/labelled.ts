import type { Locale } from './locales';

/**
 * Returns a label with the colon of the language, for a value to follow. Some labels of the catalogs
 * already end with one.
 */
export const labelBeforeValue = (locale: Locale, label: string) =>
  label.replace(/[:：]$/, '') + (locale === 'en' ? ': ' : '：');

/** Returns "Label: value" with the colon of the language. */
export const labelled = (locale: Locale, label: string, value: string) =>
  labelBeforeValue(locale, label) + value;
