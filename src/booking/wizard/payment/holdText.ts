import { MINUTE_MS } from '@/domain/durations';
import { DAY_AND_TIME, formatInstantInZone } from '@/domain/formatters';
import { fill } from '@/i18n/fill';
import type { Translate } from '@/i18n/I18nProvider';

/**
 * Returns the end of the reservation in the resort's time zone, or undefined if it is not valid.
 */
export function holdText(
  holdExpiresAt: string,
  { timeZone, locale, now }: { timeZone: string; locale: string; now: number },
  t: Translate,
): string | undefined {
  const time = formatInstantInZone(holdExpiresAt, locale, { ...DAY_AND_TIME, timeZone });
  if (!time) return undefined;
  const minutes = Math.ceil((Date.parse(holdExpiresAt) - now) / MINUTE_MS);
  const left =
    minutes > 0
      ? fill(t('booking.reservationTimeRemaining'), { minutes })
      : t('booking.reservationExpired');
  return `${time} (${timeZone}) · ${left}`;
}
