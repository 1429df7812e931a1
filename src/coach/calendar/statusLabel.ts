import { getOrderDisplayState } from '@/domain/orderDisplayState';
import { dotted } from '@/domain/plainText';
import { fill } from '@/i18n/fill';
import type { Translate } from '@/i18n/I18nProvider';

import type { AvailabilitySlot } from '../coachAvailabilityApi';
import { countSlots, statusOf } from './slotRules';

export const STATUS_TEXTS = {
  booked: 'coachSchedule.booked',
  awaiting: 'coachSchedule.awaiting',
  available: 'coachSchedule.available',
  closed: 'coachSchedule.closed',
  blocked: 'coachSchedule.unavailable',
} as const;

/**
 * Returns the student's name if the lesson is settled, and otherwise what it waits for. Without a
 * booking, returns the status.
 */
export function statusLabel(t: Translate, slot: AvailabilitySlot): string {
  const [status, order] = [statusOf(slot), slot.orderSummary];
  if (order && status === 'awaiting') {
    const { labelKey } = getOrderDisplayState({ status: order.status, viewerRole: 'coach' });
    return t(`orders.status.${labelKey}`);
  }
  return order?.student_name ?? t(STATUS_TEXTS[status]);
}

/** Counts the times of a day by status. */
export function daySummary(t: Translate, slots: readonly AvailabilitySlot[]): string {
  const counts = countSlots(slots);
  return dotted(
    fill(t('coachSchedule.daySummary'), counts),
    counts.awaiting > 0 && fill(t('coachSchedule.dayAwaiting'), counts),
  );
}
