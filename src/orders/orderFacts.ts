// Values that are derived from an order.
import { freeCancelDeadline } from '@/domain/orderRules';
import { dotted, NO_VALUE } from '@/domain/plainText';

import { dateKeyInTz, orderAutoCompleteAt } from './orderFormat';
import type { CoachEarnings, OrderDetail, OrderReschedule, OrderSlot } from './orderTypes';

export function lessonSlotsOf({ slots, startAt, endAt }: OrderDetail): OrderSlot[] {
  if (slots.length > 0) return slots;
  return startAt ? [{ start: startAt, end: endAt || startAt }] : [];
}

/** Returns whether some of several lessons have not begun yet. */
export const hasLessonsAhead = (slots: readonly OrderSlot[]): boolean =>
  slots.length > 1 && slots.some(({ start }) => Date.parse(start) > Date.now());

/** The start of the first lesson as it was booked, before any reschedule. */
export const bookedStartOf = ({ reschedule, startAt }: OrderDetail): number =>
  Date.parse(reschedule?.originalStartAt || startAt);

/** Returns the deadline that the order has, or would have with another start. */
export const freeCancelDeadlineOf = (
  order: OrderDetail,
  start = Date.parse(order.startAt),
): number => freeCancelDeadline(bookedStartOf(order), start, order.freeCancelDays);

export const isFreeCancelOver = (order: OrderDetail, start?: number): boolean =>
  freeCancelDeadlineOf(order, start) < Date.now();

/**
 * Returns the times before a reschedule: a single one from start to end, or slots on several days.
 */
export function originalTimesOf({ reschedule, resort }: OrderDetail): OrderSlot[] {
  const { originalStartAt: start, originalEndAt: end, originalSlots = [] } = reschedule ?? {};
  if (!start || !end) return [];
  const isOneDay = dateKeyInTz(start, resort.timezone) === dateKeyInTz(end, resort.timezone);
  return isOneDay || originalSlots.length === 0 ? [{ start, end }] : originalSlots;
}

export function resortTextOf({ resort }: OrderDetail): string {
  return dotted(resort.countryLabel, resort.name) || NO_VALUE;
}

export function autoCompleteInstantOf({ orderStatus, endAt }: OrderDetail): number | null {
  return orderStatus === 'pending_completion_confirmation' ? orderAutoCompleteAt(endAt) : null;
}

/** Returns the earnings from the server, or an estimate based on the amounts of the order. */
export function earningsOf(order: OrderDetail): CoachEarnings {
  if (order.coachEarnings) return order.coachEarnings;
  const { subtotalAmount: grossAmount, commissionAmount } = order;
  const net = Math.max(0, grossAmount - commissionAmount);
  return {
    grossAmount,
    commissionRate:
      order.commissionRate ?? (grossAmount > 0 ? (commissionAmount / grossAmount) * 100 : 0),
    commissionAmount,
    estimatedNetAmount: net,
    actualNetAmount: null,
    displayAmount: net,
    settlementStatus: 'estimated',
    settledAt: null,
  };
}

/**
 * Returns how a reschedule changes the viewer's amount: the coach's income or the learner's price.
 */
export function rescheduleAmountsOf(order: OrderDetail, reschedule: OrderReschedule) {
  if (order.viewerRole !== 'coach') {
    return {
      originalAmount: reschedule.originalPayableAmount ?? order.payableAmount,
      newAmount: reschedule.newPayableAmount,
    };
  }
  const { commissionRate, estimatedNetAmount } = earningsOf(order);
  const subtotal = reschedule.newSubtotalAmount;
  const fee = reschedule.newCommissionAmount ?? (subtotal * commissionRate) / 100;
  return {
    originalAmount: reschedule.originalCoachIncomeAmount ?? estimatedNetAmount,
    newAmount: reschedule.newCoachIncomeAmount ?? Math.max(0, subtotal - fee),
  };
}
