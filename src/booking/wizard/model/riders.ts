import { clamp } from '@/domain/clamp';

import type { BookingResort } from '../../bookingTypes';

export interface RiderCounts {
  adultCount: number;
  childCount: number;
}

const SMALLEST_GROUP = 2;
const LARGEST_GROUP = 20;
/** The limit for resorts without one, and for the riders in a search or a draft. */
export const USUAL_MAX_RIDERS = 6;

const wholeOr = (value: number | undefined, fallback: number) =>
  value !== undefined && Number.isInteger(value) ? value : fallback;

/** Returns 1 and every allowed group size. */
export function getBookableRiderCounts(min: number | undefined, max: number | undefined): number[] {
  const least = clamp(wholeOr(min, SMALLEST_GROUP), SMALLEST_GROUP, LARGEST_GROUP);
  const most = Number.isInteger(max) ? clamp(Number(max), least, LARGEST_GROUP) : USUAL_MAX_RIDERS;
  return [1, ...Array.from({ length: Math.max(0, most - least + 1) }, (_, at) => least + at)];
}

export function maxRidersAt(resort: BookingResort | undefined): number {
  return Math.max(
    ...getBookableRiderCounts(resort?.groupPriceMinRiders, resort?.groupPriceMaxRiders),
  );
}

/** Returns the group sizes for which the coach offers the group price. */
export function groupRangeAt(resort: BookingResort | undefined) {
  return {
    min: resort?.groupPriceMinRiders ?? SMALLEST_GROUP,
    max: resort?.groupPriceMaxRiders ?? USUAL_MAX_RIDERS,
  };
}

export function isGroupAllowed(resort: BookingResort | undefined, riders: number): boolean {
  const { min, max } = groupRangeAt(resort);
  return Boolean(resort?.groupPrice) && riders >= min && riders <= max;
}

/**
 * Limits the number of adults or children, so that there is at least one rider and the total fits.
 */
export function limitRiderCount(others: number, wanted: number, maxRiders: number): number {
  return clamp(wanted, others === 0 ? 1 : 0, maxRiders - others);
}

/** Keeps as many adults as fit, then as many children as there is room for. */
export function ridersWithin(counts: RiderCounts, maxRiders: number): RiderCounts {
  const adultCount = Math.min(counts.adultCount, maxRiders);
  return { adultCount, childCount: Math.min(counts.childCount, maxRiders - adultCount) };
}

export function validateRiderDraft({ adultCount, childCount }: RiderCounts): boolean {
  const riders = adultCount + childCount;
  return (
    [adultCount, childCount].every((count) => Number.isInteger(count) && count >= 0) &&
    riders >= 1 &&
    riders <= USUAL_MAX_RIDERS
  );
}
