/*
 * Issues price quotes and checks them again when the lesson is booked. `quoteNow` does the
 * calculation for both: the preview route stores its result under a random id, and `requireQuote`
 * compares that stored quote with a fresh one. This way the learner pays the price that was shown,
 * or is asked to look at it again.
 */
import { randomUUID } from 'node:crypto';
import { isDeepStrictEqual } from 'node:util';

import { MINUTE_MS } from '../../../src/domain/durations';
import type { AddRoutes } from '../../backendContext';
import type { JsonRecord } from '../../core/json';
import { refusal } from '../../core/Refusal';
import { records, type State } from '../../core/State';
import { iso } from '../../core/time';
import { jsonBody } from '../../hosted/call';
import { type LessonRequest, quoteLesson } from '../../rules/orders/booking';
import { pointsSummary } from '../../rules/points';
import { mostPointsFor, pointValueIn } from '../../rules/prices';
import { BOOKING_PATH, bookingLearner, readLessonRequest } from './bookingCall';

const QUOTE_LIFE_MS = 10 * MINUTE_MS;

type Quote = ReturnType<typeof quoteNow>;

/**
 * The key type is `unknown` because confirm looks up whatever the request contained. Anything but
 * an issued id finds nothing and counts as an expired quote.
 */
const issuedQuotes = records(() => new Map<unknown, Quote>());

function quoteNow(state: State, request: LessonRequest) {
  const { learnerId, resort, adults, children } = request;
  const { slots, price } = quoteLesson(state, request);
  const { currency, payable } = price;
  const availablePoints = pointsSummary(state, learnerId).available;
  // Joins all that must stay the same between quote and booking into one text, such as
  // `learner,resort,1,0,slot`. Another learner, rider count or slot gives a different text, so the
  // quote does not fit.
  return {
    lesson: [learnerId, resort.id, adults, children, ...slots.map(({ id }) => id)].join(),
    expiresAt: state.now() + QUOTE_LIFE_MS,
    pricing: {
      currency,
      subtotal: price.subtotal,
      pointsUsed: price.points,
      pointsDeduction: price.pointsDeduction,
      payableAmount: payable,
      availablePoints,
      maxPoints: Math.min(availablePoints, mostPointsFor(price)),
      pointsPerOrderCurrencyUnit: pointValueIn(currency),
      stripeChargePreview: { chargeAmount: payable, checkoutCurrency: currency },
    },
  };
}

/**
 * Ends the request unless the learner got a quote for exactly this lesson, and its price is still
 * the same.
 */
export function requireQuote(state: State, request: LessonRequest, sent: JsonRecord): void {
  const current = quoteNow(state, request);
  const quote = issuedQuotes(state).get(sent.quoteId);
  // A quote is valid for less than ten minutes: at exactly ten it has expired.
  if (!quote || quote.expiresAt <= state.now()) throw refusal(409, 'BOOKING_QUOTE_EXPIRED');
  // Fewer points may be usable than requested, for example if 1,000,000 are asked for. The request
  // is then refused instead of being charged at a higher price.
  if (current.pricing.pointsUsed !== request.points) throw refusal(409, 'BOOKING_POINTS_CHANGED');
  // The quote must be for this lesson, its amount must still be current, and the app must have
  // shown exactly this quote. Just the payable amount is compared with the fresh price, so a
  // change in the learner's available points alone does not spoil a quote.
  const isCurrent =
    quote.lesson === current.lesson &&
    quote.pricing.payableAmount === current.pricing.payableAmount &&
    isDeepStrictEqual(quote.pricing, sent.expectedPricing);
  if (!isCurrent) throw refusal(409, 'BOOKING_PRICE_RECONFIRMATION_REQUIRED');
}

export const quotes: AddRoutes = ({ web, state }) => {
  web.post(`${BOOKING_PATH}/preview`, async (call) => {
    const sent = await jsonBody(call);
    const quote = quoteNow(state, readLessonRequest(state, bookingLearner(state, call).id, sent));
    const quoteId = randomUUID();
    // Storing a quote reserves no slot and does not replace earlier quotes, so several can be
    // valid at once.
    issuedQuotes(state).set(quoteId, quote);
    return Response.json({ pricing: quote.pricing, quoteId, quoteExpiresAt: iso(quote.expiresAt) });
  });
};
