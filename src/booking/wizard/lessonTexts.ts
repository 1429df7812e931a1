import { formatInstant } from '@/domain/formatters';
import { timeLabelInTimezone } from '@/domain/zonedTime';
import type { Translate } from '@/i18n/I18nProvider';
import type { Locale } from '@/i18n/locales';
import { textForCount } from '@/i18n/textForCount';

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
  return textForCount(t, locale, 'booking.riderComposition', { adults, children });
}
