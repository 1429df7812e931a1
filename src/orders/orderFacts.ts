// What follows from one order's record.
import { dotted, NO_VALUE } from '@/domain/plainText';

import { dateKeyInTz, orderAutoCompleteAt } from './orderFormat';
import type { CoachEarnings, OrderDetail, OrderReschedule, OrderSlot } from './orderTypes';

export function lessonSlotsOf({ slots, startAt, endAt }: OrderDetail): OrderSlot[] {
  if (slots.length > 0) return slots;
  return startAt ? [{ start: startAt, end: endAt || startAt }] : [];
}

/** The time before a reschedule: from its start to its end, or slot by slot over several days. */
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

/** The server's record, or else an estimate from the order's own amounts. */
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

/** What a reschedule does to the viewer's own money: the coach's income, or else the price. */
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
