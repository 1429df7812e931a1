import type { Locale } from './locales';

/** Returns "Label: value" with the colon of the language. */
export const labelled = (locale: Locale, label: string, value: string) =>
  `${label}${locale === 'en' ? ': ' : '：'}${value}`;

/**
 * Prepares a label that ends with a colon for the value after it. A full-width Chinese colon needs
 * no space.
 */
export const labelBeforeValue = (label: string) => (label.endsWith('：') ? label : `${label} `);
