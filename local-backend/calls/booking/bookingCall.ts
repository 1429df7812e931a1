/*
 * Turns the untyped fields of a booking request into values that the booking rules can use, and
 * refuses the request if that is not possible. The quote and confirm calls both read the lesson
 * through `readLessonRequest`, so they interpret the same fields in the same way. The smaller
 * checks are shared with the offer and payment routes.
 */
import { oneOf } from '../../../src/domain/fields';
import type { JsonRecord } from '../../core/json';
import { refusal } from '../../core/Refusal';
import type { State } from '../../core/State';
import type { Coach } from '../../data/coaches/coach';
import type { PaymentChannel } from '../../data/orders';
import { findResort } from '../../data/resorts';
import { findUser } from '../../data/users';
import { type Call, requireAccount } from '../../hosted/call';
import { findBookableCoach } from '../../rules/coaches/gate';
import { isBlocked } from '../../rules/conversations';
import type { LessonRequest } from '../../rules/orders/booking';

export const BOOKING_PATH = '/api/mobile/booking';

/**
 * Init offers this list to the app and `requireChannel` accepts nothing else, so the two cannot
 * drift apart.
 */
export const PAYMENT_CHANNELS: PaymentChannel[] = ['credit_card', 'alipay'];

/** Returns the signed-in learner with the display name. Coaches cannot book. */
export function bookingLearner(state: State, call: Call) {
  const account = requireAccount(call);
  const user = findUser(state, account.id);
  if (user?.role === 'coach') throw refusal(403, 'coach_booking_blocked');
  // An account without a user record can still book; its name is then empty.
  return { ...account, name: user?.display_name ?? '' };
}

/**
 * The id may be anything that the request contained, including nothing. An id without a bookable
 * coach ends the request with 404.
 */
export function requireCoach(state: State, id: unknown): Coach {
  const coach = findBookableCoach(state, id);
  if (!coach) throw refusal(404, 'coach_not_found');
  return coach;
}

/** Returns a coach whom the learner can book: neither of them has blocked the other. */
export function requireCoachFor(state: State, learnerId: string, id: unknown): Coach {
  const coach = requireCoach(state, id);
  if (isBlocked(state, learnerId, coach.id)) throw refusal(403, 'BOOKING_BLOCKED');
  return coach;
}

export function requireChannel(sent: unknown): PaymentChannel {
  const channel = oneOf(PAYMENT_CHANNELS, sent);
  if (!channel) throw refusal(400, 'INVALID_PAYMENT_CHANNEL');
  return channel;
}

/**
 * Reads the requested lesson. Hours and prices in the request are ignored, because the server
 * calculates them.
 */
export function readLessonRequest(
  state: State,
  learnerId: string,
  sent: JsonRecord,
): LessonRequest {
  const { lessonType, slotIds } = sent;
  const resort = findResort(sent.resortId);
  // Missing points count as 0. Text that is not a number becomes `NaN`, which `Number.isInteger`
  // rejects together with fractions such as 1.5.
  const points = Number(sent.pointsToUse ?? 0);
  const isLessonType = lessonType === 'private' || lessonType === 'group';
  if (!resort || !isLessonType || !Number.isInteger(points) || points < 0) {
    throw refusal(400, 'INVALID_BOOKING_REQUEST');
  }
  // Rider counts and slot ids are not checked here. A missing count becomes `NaN`, so whoever uses
  // the lesson request has to check its range.
  return {
    learnerId,
    coach: requireCoachFor(state, learnerId, sent.coachUserId),
    resort,
    lessonType,
    adults: Number(sent.adultCount),
    children: Number(sent.childCount),
    slotIds,
    points,
  };
}
