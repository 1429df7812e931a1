import { DAY_MS, HOUR_MS } from '../../../src/domain/durations';
import { rescheduleAnswerDeadline, rescheduleDeadline } from '../../../src/domain/orderRules';
import type { Backend } from '../../backendContext';
import { refusal } from '../../core/Refusal';
import type { State } from '../../core/State';
import type { Slot } from '../../data/calendars';
import { findCoach } from '../../data/coaches/coaches';
import { type Order, type Reschedule, startOf } from '../../data/orders';
import { isBeingCharged } from '../../data/paymentAttempts';
import { inYen, roundMoney } from '../money';
import { priceWithHours } from '../prices';
import { assignSlots, chosenSlots, freeSlots, hoursOf } from '../slots';
import { moveTo, notifySides, requireStatus } from './transitions';

const TOPUP_WINDOW_MS = DAY_MS;
/** Before the first lesson, so that both sides know in time where to be. */
const TOPUP_CLOSES_BEFORE_MS = 6 * HOUR_MS;
/** The payment service accepts no smaller amounts. */
const MIN_CHARGE_YEN = 50;

/** A lesson can be moved once. Requests that were refused or expired do not count. */
export const isRescheduleUsed = ({ reschedule }: Order): boolean => Boolean(reschedule?.approvedAt);

export const mayReschedule = (state: State, order: Order): boolean =>
  order.status === 'coach_confirmed' &&
  !isRescheduleUsed(order) &&
  state.now() < rescheduleDeadline(startOf(order));

const without = (slots: Slot[], others: Slot[]) => slots.filter((slot) => !others.includes(slot));

/** Returns the coach if the order can be rescheduled; otherwise ends the request. */
function coachForReschedule(state: State, order: Order) {
  requireStatus(order, 'coach_confirmed');
  if (!mayReschedule(state, order)) throw refusal(409, 'NOT_ALLOWED');
  const coach = findCoach(state, order.coachId);
  if (!coach) throw refusal(409, 'COACH_PRICING_REQUIRED');
  return coach;
}

/** The coach's free times and the order's own, so that one of several lessons can be moved. */
export function timesForReschedule(state: State, order: Order, first: string, last: string) {
  const free = freeSlots(state, coachForReschedule(state, order), first, last);
  return [...order.slots, ...free].sort((a, b) => a.start - b.start);
}

/** Returns the price of the lesson at other times, some of which the order may already have. */
export function quoteReschedule(state: State, order: Order, slotIds: unknown) {
  const coach = coachForReschedule(state, order);
  const slots = chosenSlots(state, coach, slotIds, order.slots);
  const hours = hoursOf(slots);
  const isSame = without(slots, order.slots).length === 0 && slots.length === order.slots.length;
  if (isSame || hours < order.price.hours) throw refusal(400, 'SLOT_MISMATCH');
  return { slots, price: priceWithHours(coach, order, hours) };
}

/** Reserves the new slots, and keeps the old ones until the request is decided. */
export function requestReschedule(backend: Backend, order: Order, slotIds: unknown): void {
  const { state } = backend;
  const wanted = quoteReschedule(state, order, slotIds);
  moveTo(state, order, 'reschedule_pending');
  assignSlots(state, order.coachId, wanted.slots, order.id);
  const original = { slots: order.slots, price: order.price };
  order.reschedule = { requestedAt: state.now(), original, wanted };
  notifySides(backend, order, 'order.reschedule_requested_coach');
}

function openReschedule(order: Order, status: 'reschedule_pending' | 'pending_topup'): Reschedule {
  if (order.status !== status || !order.reschedule) throw refusal(409, 'ORDER_STATUS_INVALID');
  return order.reschedule;
}

/** The deadline for the coach's answer to a request. */
export const answerDeadlineOf = ({ requestedAt, original }: Reschedule): number =>
  rescheduleAnswerDeadline(requestedAt, startOf(original));

function takeNewTime(state: State, order: Order, { original, wanted }: Reschedule): void {
  moveTo(state, order, 'coach_confirmed');
  assignSlots(state, order.coachId, without(original.slots, wanted.slots), null);
  Object.assign(order, wanted, { announcedUntil: undefined });
}

/** Returns to the original time. The request is kept, so that both sides can read what came of it. */
function keepOriginalTime(state: State, order: Order, reschedule: Reschedule, reason: string) {
  moveTo(state, order, 'coach_confirmed');
  assignSlots(state, order.coachId, without(reschedule.wanted.slots, order.slots), null);
  delete reschedule.approvedAt;
  Object.assign(reschedule, { rejectedAt: state.now(), rejectedReason: reason });
}

export function approveReschedule(backend: Backend, order: Order): void {
  const { state } = backend;
  const reschedule = openReschedule(order, 'reschedule_pending');
  const { currency, payable } = order.price;
  const amount = roundMoney(reschedule.wanted.price.payable - payable, currency);
  const now = state.now();
  reschedule.approvedAt = now;
  if (amount === 0) {
    takeNewTime(state, order, reschedule);
    notifySides(backend, order, 'order.reschedule_approved_student');
  } else if (inYen(amount, currency) < MIN_CHARGE_YEN) {
    reschedule.topup = { amount, expiresAt: now, paidAt: now, isCoveredByPlatform: true };
    takeNewTime(state, order, reschedule);
    const covered = 'order.reschedule_topup_platform_covered';
    notifySides(backend, order, `${covered}_student`, `${covered}_coach`);
  } else {
    const firstStart = Math.min(startOf(reschedule.original), startOf(reschedule.wanted));
    const expiresAt = Math.min(now + TOPUP_WINDOW_MS, firstStart - TOPUP_CLOSES_BEFORE_MS);
    reschedule.topup = { amount, expiresAt };
    moveTo(state, order, 'pending_topup');
    notifySides(backend, order, 'order.reschedule_topup_required_student');
  }
}

export function rejectReschedule(backend: Backend, order: Order, reason: string): void {
  keepOriginalTime(backend.state, order, openReschedule(order, 'reschedule_pending'), reason);
  notifySides(backend, order, 'order.reschedule_rejected_student');
}

export function closeUnansweredReschedule(backend: Backend, order: Order): void {
  const reschedule = openReschedule(order, 'reschedule_pending');
  keepOriginalTime(backend.state, order, reschedule, 'reschedule_unanswered');
  const unanswered = 'order.reschedule_unanswered';
  notifySides(backend, order, `${unanswered}_student`, `${unanswered}_coach`);
}

export function confirmPaidReschedule(backend: Backend, order: Order): void {
  const reschedule = openReschedule(order, 'pending_topup');
  if (reschedule.topup) reschedule.topup.paidAt = backend.state.now();
  takeNewTime(backend.state, order, reschedule);
  notifySides(
    backend,
    order,
    'order.reschedule_topup_paid_student',
    'order.reschedule_topup_paid_coach',
  );
}

/** Ends a reschedule whose price difference was not paid; the lesson keeps its original time. */
export function dropTopup(backend: Backend, order: Order, how: 'withdrawn' | 'expired'): void {
  const reschedule = openReschedule(order, 'pending_topup');
  if (isBeingCharged(backend.state, order)) throw refusal(409, 'TOPUP_PAYMENT_CONFIRMING');
  const reason = how === 'expired' ? 'payment_timeout' : 'reschedule_withdrawn';
  keepOriginalTime(backend.state, order, reschedule, reason);
  const dropped = `order.reschedule_topup_${how}` as const;
  notifySides(backend, order, `${dropped}_student`, `${dropped}_coach`);
}
