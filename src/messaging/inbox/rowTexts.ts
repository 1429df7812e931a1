import { formatInstant } from '@/domain/formatters';
import type { Translate } from '@/i18n/I18nProvider';
import type { Locale } from '@/i18n/locales';
import { textForCode } from '@/i18n/textForCode';
import { textForCount } from '@/i18n/textForCount';

import type { MessageThreadSummary } from '../messageTypes';

const DAY_SECONDS = 86_400;
const PREVIEW_KEY = /^message\.(image|system|blocked|recalled)$/;

export function previewText(preview: string, t: Translate): string {
  const kind = PREVIEW_KEY.exec(preview)?.[1];
  if (kind) return textForCode(t, 'messages.preview.', kind, preview);
  return preview || t('messages.noMessages');
}

/** Describes the conversation by its bookings, or else by its type. */
export function subjectText(row: MessageThreadSummary, t: Translate, locale: Locale): string {
  const { activeOrderCount, relatedOrderCount } = row;
  if (activeOrderCount > 0) {
    return textForCount(t, locale, 'messages.activeOrders', { count: activeOrderCount });
  }
  if (relatedOrderCount > 0) {
    return textForCount(t, locale, 'messages.relatedOrders', { count: relatedOrderCount });
  }
  return t(`messages.types.${row.threadType}`);
}

/**
 * Returns the distance from now within a day, and otherwise the date. Returns an empty text for an
 * invalid time. The phone's JavaScript engine has no `Intl.RelativeTimeFormat`.
 */
export function relativeTime(
  instant: string | null,
  t: Translate,
  locale: Locale,
  now = Date.now(),
): string {
  const time = new Date(instant ?? NaN);
  const seconds = Math.round((now - time.getTime()) / 1_000);
  // If the phone's clock is behind, a new message seems to come from the future.
  if (seconds < 60 && seconds > -DAY_SECONDS) return t('messages.time.justNow');
  if (seconds >= 60 && seconds < 3_600) {
    return textForCount(t, locale, 'messages.time.minutesAgo', { count: Math.round(seconds / 60) });
  }
  if (seconds >= 3_600 && seconds < DAY_SECONDS) {
    return textForCount(t, locale, 'messages.time.hoursAgo', {
      count: Math.round(seconds / 3_600),
    });
  }
  const isThisYear = time.getFullYear() === new Date(now).getFullYear();
  const day = { month: 'short', day: 'numeric' } as const;
  return formatInstant(time, locale, isThisYear ? day : { ...day, year: 'numeric' }) ?? '';
}
