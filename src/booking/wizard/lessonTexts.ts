import { formatInstant } from '@/domain/formatters';
import { timeLabelInTimezone } from '@/domain/zonedTime';
import { fill } from '@/i18n/fill';
import type { Translate } from '@/i18n/I18nProvider';
import type { Locale } from '@/i18n/locales';
import { textForCount } from '@/i18n/singular';

import type { BookingSlot } from '../bookingTypes';
import type { RiderCounts } from './model/riders';

export const LESSON_TYPE_LABELS = {
  private: 'booking.privateLesson',
  group: 'booking.groupLesson',
} as const;

export const BOARD_TYPE_LABELS = {
  single_board: 'booking.snowboard',
  double_board: 'booking.ski',
} as const;

export function slotTimes({ start, end }: BookingSlot, timeZone: string): string {
  return `${timeLabelInTimezone(start, timeZone)}-${timeLabelInTimezone(end, timeZone)}`;
}

export function slotDay({ start }: BookingSlot, timeZone: string, locale: Locale): string {
  return formatInstant(start, locale, { month: 'short', day: 'numeric', timeZone }) ?? '';
}

export function riderComposition(counts: RiderCounts, t: Translate, locale: Locale): string {
  const { adultCount: adults, childCount: children } = counts;
  const plural = t('booking.riderComposition');
  const ofAdults = textForCount(locale, adults, plural, plural.replace(' adults', ' adult'));
  const text = textForCount(locale, children, ofAdults, ofAdults.replace(' children', ' child'));
  return fill(text, { adults, children });
}
