/*
 * Lets a learner pay for an order, or for the extra cost of a reschedule, and tells the app how
 * the payment went. The intent routes open attempts for the payment sheet in the app, and the
 * retry route opens one for the checkout page. All of them leave the rules on replacing or
 * refusing attempts to `openAttempt`. The status route derives its answer from the order's charges
 * and its latest attempt, so it is right whichever way the learner paid.
 */
import type { AddRoutes } from '../../backendContext';
import { text } from '../../core/json';
import { refusal } from '../../core/Refusal';
import type { State } from '../../core/State';
import type { Order } from '../../data/orders';
import { isBeingCharged, type PaymentAttempt, paymentAttempts } from '../../data/paymentAttempts';
import { resortName } from '../../data/resorts';
import { findUser } from '../../data/users';
import { type Call, jsonBody, requireAccount } from '../../hosted/call';
import { coachOfOrder, orderOf } from '../../rules/orders/parties';
import {
  attemptsOf,
  cancelAttempt,
  hasBeenCharged,
  openAttempt,
} from '../../rules/paymentAttempts';
import { ORDER_PATH, requestedOrder } from '../orders/orderCall';
import { requireChannel } from './bookingCall';
import { openCheckoutPage } from './checkoutPage';

/**
 * The names are the last part of the route's path. The loop below creates one route for each
 * entry.
 */
const INTENT_CALLS = { 'card-intent': 'credit_card', 'alipay-intent': 'alipay' } as const;

/**
 * Reads the idempotency key, which must be the same in the header and in the body. Empty if it is
 * in neither.
 */
async function sentKey(call: Call): Promise<string> {
  const key = text((await jsonBody(call)).operationKey);
  // Two missing keys are equal, since both count as empty text, so each caller decides whether it
  // accepts an empty key.
  if (key !== (call.req.header('idempotency-key') ?? '')) {
    throw refusal(400, 'IDEMPOTENCY_KEY_INVALID');
  }
  return key;
}

const intentView = ({ order, secret, key, amount }: PaymentAttempt) => ({
  clientSecret: secret,
  returnUrl: `tarnova://app/payment/return?order_id=${order.id}`,
  chargeAmount: amount,
  checkoutCurrency: order.price.currency,
  operationKey: key,
});

/** "failed" and "cancelled" mean that nothing was charged and nothing will be. */
function paymentStatusOf(
  order: Order,
  purpose: PaymentAttempt['purpose'],
  attempt?: PaymentAttempt,
) {
  // Charges are checked first, so an order that has been paid stays "paid" whatever the status of
  // its latest attempt. Without a charge or an attempt, the answer is "failed", because there is
  // nothing to wait for.
  if (hasBeenCharged(order, purpose)) return 'paid';
  if (!attempt) return 'failed';
  return attempt.status === 'cancelled' ? 'cancelled' : 'pending';
}

/** The status of the order's latest attempt. */
function returnStatusOf(state: State, order: Order) {
  const attempt = attemptsOf(state, order).at(-1);
  // An order without attempts is reported as an unpaid order over its full price. For a top-up,
  // the attempt supplies the smaller amount of the price difference.
  const { purpose = 'order', amount = order.price.payable } = attempt ?? {};
  const { currency } = order.price;
  const learner = findUser(state, order.learnerId);
  return {
    paymentStatus: paymentStatusOf(order, purpose, attempt),
    paymentPurpose: purpose,
    paymentChannel: attempt?.channel,
    orderId: order.id,
    orderNo: order.number,
    amount,
    currency,
    checkoutAmount: amount,
    checkoutCurrency: currency,
    coachName: coachOfOrder(state, order).name,
    resortName: resortName(order.resort, learner?.preferred_language),
  };
}

/** Payments of an order, and of the price difference after a reschedule. */
export const orderPayments: AddRoutes = ({ web, state }) => {
  for (const [name, channel] of Object.entries(INTENT_CALLS)) {
    web.post(`${ORDER_PATH}/${name}`, async (call) => {
      const key = await sentKey(call);
      const order = requestedOrder(state, call, 'student');
      if (!key) throw refusal(400, 'IDEMPOTENCY_KEY_INVALID');
      // The same key returns the same intent as long as its attempt is open, so the app can repeat
      // a request whose response was lost.
      const attempt = openAttempt(state, order, { purpose: 'order', place: 'app', channel, key });
      return Response.json(intentView(attempt));
    });
  }

  web.post(`${ORDER_PATH}/payment-cancel`, async (call) => {
    const key = await sentKey(call);
    // `terminal` tells the app whether it can rely on nothing being charged for this key. It is
    // false if the charge is already under way or done.
    const terminal = cancelAttempt(state, requestedOrder(state, call, 'student'), key);
    // An empty key is accepted here and then left out of the response, because JSON drops
    // `undefined`.
    return Response.json({ terminal, operationKey: key || undefined });
  });

  // Needs no idempotency key, as it returns a page on which the learner still has to choose to
  // pay.
  web.post(`${ORDER_PATH}/payment-retry`, async (call) => {
    const channel = requireChannel((await jsonBody(call)).paymentChannel);
    const order = requestedOrder(state, call, 'student');
    return Response.json({ checkoutUrl: openCheckoutPage(state, call, order, channel) });
  });

  // The app sends no key for a top-up, so this continues the open attempt with the same payment
  // method.
  web.post(`${ORDER_PATH}/reschedule/topup-intent`, async (call) => {
    const channel = requireChannel((await jsonBody(call)).channel);
    const order = requestedOrder(state, call, 'student');
    const purpose = 'reschedule_topup';
    if (order.reschedule?.topup?.isCoveredByPlatform) throw refusal(409, 'TOPUP_PLATFORM_COVERED');
    // Finished and running charges must be ruled out before an attempt is opened. The app can then
    // repeat this one call to follow the top-up from `requires_payment` through `confirming` to
    // `paid`.
    if (hasBeenCharged(order, purpose)) return Response.json({ state: 'paid' });
    if (order.status === 'pending_topup' && isBeingCharged(state, order)) {
      return Response.json({ state: 'confirming' });
    }
    const open = attemptsOf(state, order).find((attempt) => attempt.status === 'open');
    // If an Alipay attempt is open, another Alipay request reuses its key and gets the same
    // intent. A request for a card passes no key, which starts a new attempt.
    const key = open?.channel === channel ? open.key : undefined;
    const attempt = openAttempt(state, order, { purpose, place: 'app', channel, key });
    return Response.json({ state: 'requires_payment', ...intentView(attempt) });
  });

  // The `result` in the query is ignored, because anybody can edit a link.
  web.get('/api/mobile/payment/return-status', (call) => {
    const { session_id: sessionId, order_id: orderId } = call.req.query();
    const session = paymentAttempts(state).find(({ secret }) => secret === sessionId);
    // The app may send an order id, a session id or both. The order id wins, and the session is
    // used to find the order if there is none. The lookup is made for the signed-in account as the
    // order's student.
    const order = orderOf('student', state, requireAccount(call).id, orderId ?? session?.order.id);
    return Response.json(returnStatusOf(state, order));
  });
};
