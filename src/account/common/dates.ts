import { DAY, DAY_AND_TIME, formatInstant } from '@/domain/formatters';
import type { Locale } from '@/i18n/locales';

/** Formats a date in the device's time zone; returns an empty string if it is missing. */
export const dayText = (instant: string | null, locale: Locale) =>
  formatInstant(instant, locale, DAY) ?? '';

export const momentText = (instant: string | null, locale: Locale) =>
  formatInstant(instant, locale, DAY_AND_TIME) ?? '';
