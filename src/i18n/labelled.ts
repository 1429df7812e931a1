import type { Locale } from './locales';

/** "Label: value", with the colon that the language writes. */
export const labelled = (locale: Locale, label: string, value: string) =>
  `${label}${locale === 'en' ? ': ' : '：'}${value}`;
