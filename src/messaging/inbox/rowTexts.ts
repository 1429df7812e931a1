import { formatInstant } from '@/domain/formatters';
import { textForCode } from '@/i18n/codeTexts';
import { fill } from '@/i18n/fill';
import type { Translate } from '@/i18n/I18nProvider';
import type { Locale } from '@/i18n/locales';
import { textForCount } from '@/i18n/singular';

import type { MessageThreadSummary } from '../messageTypes';

const PREVIEW_KEY = /^message\.(image|system|blocked|recalled)$/;

const CHINESE_UNITS = {
  'zh-CN': { minute: '分钟', hour: '小时', later: '后' },
  'zh-TW': { minute: '分鐘', hour: '小時', later: '後' },
};
const JUST_NOW = { en: 'Just now', 'zh-CN': '刚刚', 'zh-TW': '剛剛' };

export function previewText(preview: string, t: Translate): string {
  const kind = PREVIEW_KEY.exec(preview)?.[1];
  if (kind) return textForCode(t, 'messages.preview.', kind, preview);
  return preview || t('messages.noMessages');
}

/** Describes the conversation by its bookings, or else by its type. */
export function subjectText(row: MessageThreadSummary, locale: Locale, t: Translate): string {
  const countText = (count: number, text: string, singular: string) =>
    textForCount(locale, count, fill(text, { count }), singular);
  if (row.activeOrderCount > 0) {
    return countText(row.activeOrderCount, t('messages.activeOrders'), '1 active booking');
  }
  if (row.relatedOrderCount > 0) {
    return countText(row.relatedOrderCount, t('messages.relatedOrders'), '1 related booking');
  }
  return t(`messages.types.${row.threadType}`);
}

/** The phone's JavaScript engine has no `Intl.RelativeTimeFormat`. */
function distanceInWords(count: number, unit: 'minute' | 'hour', isPast: boolean, locale: Locale) {
  if (locale !== 'en') {
    const words = CHINESE_UNITS[locale];
    return `${count}${words[unit]}${isPast ? '前' : words.later}`;
  }
  const distance = `${count} ${unit}${count === 1 ? '' : 's'}`;
  return isPast ? `${distance} ago` : `in ${distance}`;
}

/**
 * Returns the distance from now within a day, and otherwise the date. Returns an empty text for an
 * invalid time.
 */
export function relativeTime(instant: string | null, locale: Locale, now = Date.now()): string {
  const time = new Date(instant ?? NaN);
  const seconds = Math.round((time.getTime() - now) / 1_000);
  const distance = Math.abs(seconds);
  if (distance < 60) return JUST_NOW[locale];
  if (distance < 86_400) {
    const unit = distance < 3_600 ? 'minute' : 'hour';
    const count = Math.round(distance / (unit === 'minute' ? 60 : 3_600));
    return distanceInWords(count, unit, seconds < 0, locale);
  }
  const isThisYear = time.getFullYear() === new Date(now).getFullYear();
  const day = { month: 'short', day: 'numeric' } as const;
  return formatInstant(time, locale, isThisYear ? day : { ...day, year: 'numeric' }) ?? '';
}
