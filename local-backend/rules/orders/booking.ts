// How an order begins: from booking to the coach's answer.
import { randomUUID } from 'node:crypto';

import { utcDateKey } from '../../../src/domain/dateKeys';
import { HOUR_MS, MINUTE_MS } from '../../../src/domain/durations';
import { COACH_RESPONSE_TIMEOUT_HOURS } from '../../../src/domain/orderRules';
import type { Backend } from '../../backendContext';
import { refusal } from '../../core/Refusal';
import type { State } from '../../core/State';
import { type Coach, freeCancelDaysOf } from '../../data/coaches/coach';
import { type Order, orders, type Riders, startOf } from '../../data/orders';
import type { Resort } from '../../data/resorts';
import { findUser } from '../../data/users';
import { bookPoints, pointsSummary } from '../points';
import { priceOfLesson } from '../prices';
import { assignSlots, chosenSlots, hoursOf } from '../slots';
import { refundOrder } from './refunds';
import { moveTo, notifySides, requireStatus } from './transitions';

const PAYMENT_WINDOW_MS = 45 * MINUTE_MS;

export interface LessonRequest extends Riders {
  learnerId: string;
  coach: Coach;
  resort: Resort;
  slotIds: unknown;
  points: number;
}

/**
 * Returns the slots and the price of a lesson that could be booked now. It uses no more points than
 * the learner has.
 */
export function quoteLesson(state: State, request: LessonRequest) {
  const slots = chosenSlots(state, request.coach, request.slotIds);
  const points = Math.min(request.points, pointsSummary(state, request.learnerId).available);
  const price = priceOfLesson(request.coach, request.resort, {
    ...request,
    hours: hoursOf(slots),
    points,
  });
  return { slots, price };
}

/** Creates an order and reserves its slots and points. If any part fails, nothing changes. */
export function placeOrder(
  state: State,
  request: LessonRequest & Pick<Order, 'sport' | 'contact'>,
  id: string = randomUUID(),
): Order {
  const { learnerId, coach, resort, lessonType, adults, children, sport, contact } = request;
  const { slots, price } = quoteLesson(state, request);
  if (price.points !== request.points) throw refusal(409, 'BOOKING_POINTS_CHANGED');
  const now = state.now();
  const count = `${orders(state).length + 1}`.padStart(4, '0');
  const learner = findUser(state, learnerId);
  const order: Order = {
    id,
    number: `TN${utcDateKey(now).replaceAll('-', '').slice(2)}${count}`,
    status: 'pending_payment',
    learnerId,
    coachId: coach.id,
    names: { learner: learner?.display_name || contact.name, coach: coach.name },
    resort,
    lessonType,
    adults,
    children,
    sport,
    slots,
    price,
    contact,
    freeCancelDays: freeCancelDaysOf(coach),
    createdAt: now,
    updatedAt: now,
    holdExpiresAt: now + PAYMENT_WINDOW_MS,
    isPaymentSettling: false,
    charges: [],
    refunds: [],
  };
  orders(state).push(order);
  assignSlots(state, coach.id, slots, id);
  bookPoints(state, learnerId, 'payment_deduction', -price.points);
  return order;
}

/** Cancels an unpaid order, and returns its slots and points. */
export function closeUnpaid(backend: Backend, order: Order): void {
  const { state } = backend;
  moveTo(state, order, 'cancelled');
  assignSlots(state, order.coachId, order.slots, null);
  bookPoints(state, order.learnerId, 'refund_points_released', order.price.points);
  notifySides(backend, order, 'order.cancelled_unpaid_student', 'order.cancelled_coach');
}

/** The latest time at which the coach can answer a paid order. */
export const requestDeadlineOf = (order: Order): number =>
  startOf(order) - COACH_RESPONSE_TIMEOUT_HOURS * HOUR_MS;

export function acceptOrder(backend: Backend, order: Order): void {
  requireStatus(order, 'paid_pending_coach_confirm');
  moveTo(backend.state, order, 'coach_confirmed');
  notifySides(backend, order, 'order.coach_confirmed_student');
}

export function declineOrder(backend: Backend, order: Order, reason = ''): void {
  requireStatus(order, 'paid_pending_coach_confirm');
  refundOrder(backend.state, order, 'declined');
  if (reason) order.declineReason = reason;
  notifySides(backend, order, 'order.coach_rejected_student');
}

export function closeUnanswered(backend: Backend, order: Order): void {
  refundOrder(backend.state, order, 'unanswered');
  notifySides(backend, order, 'order.unanswered_student', 'order.request_unanswered_coach');
}
