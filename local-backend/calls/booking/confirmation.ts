/*
 * Turns a quoted lesson into an order and remembers the response, so that a repeated request gets
 * the same answer instead of a second order. `book` runs all checks, places the order and, where
 * needed, opens a checkout page. The second route lets the app ask what became of a key after it
 * lost the response.
 */
import type { AddRoutes } from '../../backendContext';
import { type JsonRecord, text } from '../../core/json';
import { refusal } from '../../core/Refusal';
import { records, type State } from '../../core/State';
import { iso } from '../../core/time';
import type { Coach } from '../../data/coaches/coach';
import type { Order } from '../../data/orders';
import { paymentService } from '../../data/paymentAttempts';
import { type Call, jsonBody } from '../../hosted/call';
import { requireLegalConsent } from '../../rules/legalConsent';
import { placeOrder } from '../../rules/orders/booking';
import { BOOKING_PATH, bookingLearner, readLessonRequest, requireChannel } from './bookingCall';
import { openCheckoutPage } from './checkoutPage';
import { requireQuote } from './quotes';

/** The response to each successful booking request, by its learner and key. */
const committed = records(() => new Map<string, object>());

/**
 * The phone number needs a plus sign and 7 to 19 digits without spaces: +819000000001 passes and
 * 9000 does not. Name and email may have spaces around them, which are removed. The note is
 * optional.
 */
function sentContact(sent: JsonRecord): Order['contact'] {
  const name = text(sent.contactName).trim();
  const phone = text(sent.contactPhone);
  const email = text(sent.contactEmail).trim();
  if (!name || !/^\+\d{7,19}$/.test(phone) || !/^[^\s@]+@[^\s@]+\.[^\s@]+$/.test(email)) {
    throw refusal(400, 'INVALID_CONTACT_DETAILS');
  }
  return { name, phone, email, note: text(sent.note).trim() };
}

/**
 * The learner must choose one sport, even with a coach who teaches both. A coach who teaches
 * `single_board` cannot be booked for `double_board`.
 */
function sentSport({ sport: taught }: Coach, { sportType }: JsonRecord): Order['sport'] {
  const isSport = sportType === 'single_board' || sportType === 'double_board';
  if (!isSport || ![sportType, 'both'].includes(taught)) {
    throw refusal(400, 'INVALID_BOOKING_REQUEST');
  }
  return sportType;
}

/**
 * Checks everything before it changes anything, and without awaiting in between, so that no other
 * request can interfere.
 */
function book(state: State, call: Call, learnerId: string, sent: JsonRecord) {
  const request = readLessonRequest(state, learnerId, sent);
  const channel = requireChannel(sent.paymentChannel);
  const details = { sport: sentSport(request.coach, sent), contact: sentContact(sent) };
  if (!call.req.header('x-tarnova-app-version')) throw refusal(426, 'BOOKING_APP_UPDATE_REQUIRED');
  requireLegalConsent(call, sent);
  // This needs the request that was read above, and it must come before `placeOrder`, because it
  // recalculates the price while the slots are still free.
  requireQuote(state, request, sent);

  const order = placeOrder(state, { ...request, ...details });
  // If the service takes nothing, the order exists all the same and the response says that it
  // cannot be paid now. If neither case applies, the spread of `false` adds no field, and the app
  // pays through the intent calls of the order.
  const { takes } = paymentService(state);
  const isPaidOnPage = takes === 'checkoutOnly' || sent.paymentMode === 'stripe_checkout';
  return {
    orderId: order.id,
    orderNo: order.number,
    holdExpiresAt: iso(order.holdExpiresAt),
    chargeAmount: order.price.payable,
    checkoutCurrency: order.price.currency,
    ...(takes === 'nothing'
      ? { paymentProviderUnavailable: true }
      : isPaidOnPage && { checkoutUrl: openCheckoutPage(state, call, order, channel) }),
  };
}

/** Creates one order for each key, no matter how often the request is repeated. */
export const confirmation: AddRoutes = ({ web, state }) => {
  web.post(`${BOOKING_PATH}/confirm`, async (call) => {
    const sent = await jsonBody(call);
    const { id } = bookingLearner(state, call);
    if (!text(sent.operationKey)) throw refusal(400, 'INVALID_BOOKING_REQUEST');
    // The learner's id is part of the key, so two learners who send the same key do not get each
    // other's orders. The operation route must build the key in the same way.
    const operation = `${id} ${text(sent.operationKey)}`;
    // A known key returns the first response, even if other fields have changed since. If `book`
    // refuses, it throws before the key is stored, so the learner can correct the request and use
    // the same key again.
    const result = committed(state).get(operation) ?? book(state, call, id, sent);
    committed(state).set(operation, result);
    return Response.json(result);
  });

  // If the server has never seen a key, it says so, because the app does not start another booking
  // until it knows.
  web.get(`${BOOKING_PATH}/operation`, (call) => {
    const { id } = bookingLearner(state, call);
    const result = committed(state).get(`${id} ${call.req.query('operationKey')}`);
    return Response.json(result ? { status: 'committed', result } : { status: 'not_found' });
  });
};
