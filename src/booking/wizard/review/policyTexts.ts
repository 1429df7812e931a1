import { DAY_MS } from '@/domain/durations';
import type { Instant } from '@/domain/formatters';
import { rescheduleDeadline } from '@/domain/orderRules';
import { dateKeyInTimezone, timeLabelInTimezone } from '@/domain/zonedTime';
import { fill } from '@/i18n/fill';
import type { Translate } from '@/i18n/I18nProvider';

import type { BookingCoach, BookingSlot } from '../../bookingTypes';

type Policy = Pick<BookingCoach, 'freeCancelDays' | 'cancellationPolicy'>;

/** Formats a date as "2026/2/1 09:00" in every language. */
function formatPolicyDateTime(instant: Instant, timeZone: string): string {
  const date = dateKeyInTimezone(instant, timeZone).split('-').map(Number).join('/');
  return `${date} ${timeLabelInTimezone(instant, timeZone)}`;
}

function policyInWords({ freeCancelDays: days, cancellationPolicy }: Policy, t: Translate) {
  if (days > 0) return fill(t('booking.freeCancelDays'), { days });
  return cancellationPolicy || t('booking.cancellationAskCoach');
}

const firstStartOf = (slots: readonly BookingSlot[]) =>
  Math.min(...slots.map(({ start }) => Date.parse(start)));

/** Returns whether the chosen lesson starts too soon to be cancelled free of charge. */
export function isFreeCancelOver(
  slots: readonly BookingSlot[],
  { freeCancelDays }: Pick<Policy, 'freeCancelDays'>,
): boolean {
  return freeCancelDays > 0 && firstStartOf(slots) - freeCancelDays * DAY_MS < Date.now();
}

/** Returns the deadline for free cancellation, or for asking for another time. */
export function policyDeadlineCopy(
  slots: readonly BookingSlot[],
  policy: Policy,
  timeZone: string,
  t: Translate,
  kind: 'cancel' | 'reschedule',
): string {
  if (slots.length === 0) return policyInWords(policy, t);
  const firstStart = firstStartOf(slots);
  if (kind === 'reschedule') {
    const time = formatPolicyDateTime(rescheduleDeadline(firstStart), timeZone);
    return fill(t('booking.rescheduleDeadline'), { time });
  }
  if (policy.freeCancelDays <= 0) return policyInWords(policy, t);
  const deadline = firstStart - policy.freeCancelDays * DAY_MS;
  return fill(t('booking.cancelDeadline'), { time: formatPolicyDateTime(deadline, timeZone) });
}
