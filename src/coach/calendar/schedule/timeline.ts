import { timeMinutesInTimezone } from '@/domain/zonedTime';

import type { AvailabilitySlot } from '../../coachAvailabilityApi';

export const FIRST_HOUR = 6;
export const LAST_HOUR = 22;
export const HOUR_HEIGHT = 44;

/**
 * Returns the position of a slot in its day's column, or undefined if it is outside the visible
 * hours.
 */
export function blockOf(slot: AvailabilitySlot, zone: string) {
  const start = Math.max(timeMinutesInTimezone(slot.start_at, zone), FIRST_HOUR * 60);
  const end = Math.min(timeMinutesInTimezone(slot.end_at, zone), LAST_HOUR * 60);
  if (end <= start) return undefined;
  const height = Math.max(28, ((end - start) / 60) * HOUR_HEIGHT - 2);
  return { top: (start / 60 - FIRST_HOUR) * HOUR_HEIGHT, height, showsTimes: height >= 42 };
}
