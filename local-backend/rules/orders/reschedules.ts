import { DAY_MS, HOUR_MS } from '../../../src/domain/durations';
import type { Backend } from '../../backendContext';
import { refusal } from '../../core/Refusal';
import type { State } from '../../core/State';
import { findCoach } from '../../data/coaches/coaches';
import { type Order, type Reschedule, startOf } from '../../data/orders';
import { inYen, roundMoney } from '../money';
import { bookPoints } from '../points';
import { priceOfLesson } from '../prices';
import { assignSlots, chosenSlots, hoursOf } from '../slots';
import { refundDifference } from './refunds';
import { moveTo, notifySides, requireStatus } from './transitions';

const WINDOW_CLOSES_BEFORE_MS = DAY_MS;
const ANSWER_WINDOW_MS = DAY_MS;
/** The latest time to answer, before the original lesson starts. */
const ANSWER_BEFORE_LESSON_MS = 12 * HOUR_MS;
const TOPUP_WINDOW_MS = DAY_MS;
/** The payment service accepts no smaller amounts. */
const MIN_CHARGE_YEN = 50;

/** A lesson can be moved once. Requests that were refused or expired do not count. */
export const isRescheduleUsed = ({ reschedule }: Order): boolean => Boolean(reschedule?.approvedAt);

export const mayReschedule = (state: State, order: Order): boolean =>
  order.status === 'coach_confirmed' &&
  !isRescheduleUsed(order) &&
  state.now() < startOf(order) - WINDOW_CLOSES_BEFORE_MS;

/** Returns the coach if the order can be rescheduled; otherwise ends the request. */
export function coachForReschedule(state: State, order: Order) {
  requireStatus(order, 'coach_confirmed');
  if (!mayReschedule(state, order)) throw refusal(409, 'NOT_ALLOWED');
  const coach = findCoach(state, order.coachId);
  if (!coach) throw refusal(409, 'COACH_PRICING_REQUIRED');
  return coach;
}

/**
 * Returns the price of the lesson at other times, with current prices and the points that were
 * spent on it.
 */
export function quoteReschedule(state: State, order: Order, slotIds: unknown) {
  const coach = coachForReschedule(state, order);
  const slots = chosenSlots(state, coach, slotIds);
  const lesson = { ...order, hours: hoursOf(slots), points: order.price.points };
  if (lesson.hours < order.price.hours) throw refusal(400, 'SLOT_MISMATCH');
  return { slots, price: priceOfLesson(coach, order.resort, lesson) };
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
  Math.min(requestedAt + ANSWER_WINDOW_MS, startOf(original) - ANSWER_BEFORE_LESSON_MS);

function takeNewTime(state: State, order: Order, { original, wanted }: Reschedule): void {
  moveTo(state, order, 'coach_confirmed');
  assignSlots(state, order.coachId, original.slots, null);
  Object.assign(order, wanted, { isReminded: false });
  // The points that a lesson can use are limited by its price, so a cheaper one may return some.
  const pointsBack = original.price.points - wanted.price.points;
  bookPoints(state, order.learnerId, 'refund_points_released', pointsBack);
}

/**
 * Returns to the original time. Without a reason nobody has refused the request, and it is deleted.
 */
function keepOriginalTime(state: State, order: Order, reschedule: Reschedule, reason?: string) {
  moveTo(state, order, 'coach_confirmed');
  assignSlots(state, order.coachId, reschedule.wanted.slots, null);
  if (reason) {
    delete reschedule.approvedAt;
    Object.assign(reschedule, { rejectedAt: state.now(), rejectedReason: reason });
  } else {
    delete order.reschedule;
  }
}

export function approveReschedule(backend: Backend, order: Order): void {
  const { state } = backend;
  const reschedule = openReschedule(order, 'reschedule_pending');
  const { currency, payable } = order.price;
  const amount = roundMoney(reschedule.wanted.price.payable - payable, currency);
  const now = state.now();
  reschedule.approvedAt = now;
  if (amount <= 0) {
    takeNewTime(state, order, reschedule);
    if (amount < 0) refundDifference(state, order, -amount);
    notifySides(backend, order, 'order.reschedule_approved_student');
  } else if (inYen(amount, currency) < MIN_CHARGE_YEN) {
    reschedule.topup = { amount, expiresAt: now, paidAt: now, isCoveredByPlatform: true };
    takeNewTime(state, order, reschedule);
    const covered = 'order.reschedule_topup_platform_covered';
    notifySides(backend, order, `${covered}_student`, `${covered}_coach`);
  } else {
    const firstStart = Math.min(startOf(reschedule.original), startOf(reschedule.wanted));
    const expiresAt = Math.min(now + TOPUP_WINDOW_MS, firstStart);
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
  keepOriginalTime(backend.state, order, openReschedule(order, 'reschedule_pending'));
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
  if (order.isPaymentSettling) throw refusal(409, 'TOPUP_PAYMENT_CONFIRMING');
  const reason = how === 'expired' ? 'payment_timeout' : undefined;
  keepOriginalTime(backend.state, order, reschedule, reason);
  const dropped = `order.reschedule_topup_${how}` as const;
  notifySides(backend, order, `${dropped}_student`, `${dropped}_coach`);
}
