import { formatInstantInZone, type Instant } from '@/domain/formatters';
import { fill } from '@/i18n/fill';
import type { Translate } from '@/i18n/I18nProvider';
import type { Locale } from '@/i18n/locales';

/** The default format of the language for a date with time and time zone. */
const DATE_AND_TIME = {
  year: 'numeric',
  month: 'numeric',
  day: 'numeric',
  hour: 'numeric',
  minute: 'numeric',
  second: 'numeric',
} as const;

/**
 * Returns the deadline in the device's time zone, unlike the lesson's times, because it is one for
 * the learner. Returns `undefined` for an invalid time.
 */
export function freeCancelDeadlineText(
  instant: Instant | null | undefined,
  locale: Locale,
  t: Translate,
): string | undefined {
  const date = formatInstantInZone(instant, locale, DATE_AND_TIME);
  return date && fill(t('orders.cancel.deadline'), { date });
}
