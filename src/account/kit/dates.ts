import { formatInstant } from '@/domain/formatters';
import type { Locale } from '@/i18n/locales';

const DAY = { year: 'numeric', month: 'short', day: 'numeric' } as const;
const MOMENT = { ...DAY, hour: '2-digit', minute: '2-digit' } as const;

/** Formats a date in the device's time zone; returns an empty string if it is missing. */
export const dayText = (instant: string | null, locale: Locale) =>
  formatInstant(instant, locale, DAY) ?? '';

export const momentText = (instant: string | null, locale: Locale) =>
  formatInstant(instant, locale, MOMENT) ?? '';
