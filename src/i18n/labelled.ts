import type { Locale } from './locales';

/** "Label: value", with the colon that the language writes. */
export const labelled = (locale: Locale, label: string, value: string) =>
  `${label}${locale === 'en' ? ': ' : '：'}${value}`;

/** A label that ends in its own colon, ready for its value: a Chinese colon brings its own room. */
export const leadIn = (label: string) => (label.endsWith('：') ? label : `${label} `);
