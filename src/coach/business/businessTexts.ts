import { DAY, formatInstant, formatNumber } from '@/domain/formatters';
import { NO_VALUE } from '@/domain/plainText';
import type { Locale } from '@/i18n/locales';

import type { MoneyUnit } from './records/walletRecords';

/**
 * Formats an amount in minor units with all fraction digits of its currency, without converting it.
 */
export function moneyText(amountMinor: number, unit: MoneyUnit, locale: Locale): string {
  const { currency, minorUnit } = unit;
  const amount = amountMinor / 10 ** minorUnit;
  const digits = { minimumFractionDigits: minorUnit, maximumFractionDigits: minorUnit };
  try {
    return formatNumber(amount, locale, { style: 'currency', currency, ...digits });
  } catch {
    return `${currency} ${formatNumber(amount, locale, digits)}`;
  }
}

/**
 * Converts a score out of 10 to one out of 5, with one fraction digit and halves away from zero.
 */
export function scoreOutOfFive(score: number): string {
  // Binary fractions can be slightly below the decimal value, which would round halves down.
  const tenths = Math.round(Math.abs(score) * 5 + 1e-9);
  return `${score < 0 && tenths > 0 ? '-' : ''}${(tenths / 10).toFixed(1)}`;
}

const TIME = { hour: 'numeric', minute: '2-digit' } as const;

const TIME_FORMATS = {
  date: DAY,
  dateAndTime: { ...DAY, ...TIME },
  longDateAndTime: { ...DAY, month: 'long', ...TIME },
  appointment: { month: 'short', day: 'numeric', weekday: 'short', ...TIME, hour: '2-digit' },
} as const satisfies Record<string, Intl.DateTimeFormatOptions>;

/** Uses the device's time zone by default. */
export function timeText(
  instant: string | undefined,
  format: keyof typeof TIME_FORMATS,
  locale: Locale,
  timeZone?: string,
): string {
  const options = { ...TIME_FORMATS[format], ...(timeZone && { timeZone }) };
  return formatInstant(instant, locale, options) ?? NO_VALUE;
}
