/*
 * Lets a learner cancel an order in two steps. The first request shows the refund and stores a
 * preview with a token and an operation key. The second must send these back, and it cancels the
 * order only if the preview is still current. The operation key is also compared with the key on
 * the order, so a repeated request is recognised and answered as accepted.
 */
import { randomUUID } from 'node:crypto';

import { MINUTE_MS } from '../../../src/domain/durations';
import type { AddRoutes } from '../../backendContext';
import { text } from '../../core/json';
import { refusal } from '../../core/Refusal';
import { records, type State } from '../../core/State';
import { iso } from '../../core/time';
import type { Order } from '../../data/orders';
import { jsonBody } from '../../hosted/call';
import {
  cancellationObstacle,
  cancelOrder,
  freeCancelDeadlineOf,
} from '../../rules/orders/cancellation';
import { closingRefundOf, paidAmountOf } from '../../rules/orders/refunds';
import { respond } from '../responses';
import { ORDER_PATH, requestedOrder } from './orderCall';

const PREVIEW_LIFETIME_MS = 5 * MINUTE_MS;

/**
 * A cancellation preview that a learner was shown. It is valid for a few minutes, and only while
 * the order does not change.
 */
interface Preview {
  orderId: string;
  /**
   * Holds the order's updatedAt from the time of the preview. If the order has another value
   * later, the amounts shown may no longer apply.
   */
  orderVersion: number;
  token: string;
  /**
   * Handed to cancelOrder, and compared with the order's cancellationKey when the request is
   * repeated.
   */
  operationKey: string;
  expiresAt: number;
}

const previews = records(() => new Map<string, Preview>());

/**
 * The number of payments is checked before the points, so an order with two payments is
 * 'aggregate_refundable' even if points were used. Points matter only when there is exactly one
 * payment.
 */
function modeOf({ charges, price }: Order): string {
  if (charges.length === 0) return 'unpaid';
  if (charges.length > 1) return 'aggregate_refundable';
  return price.points > 0 ? 'cash_points_split' : 'full_refundable';
}

/** The refund for each payment. */
const breakdownOf = ({ charges, price: { currency } }: Order) =>
  charges.map(({ channel, amount }) => ({ channel, currency, refundAmount: amount }));

function previewView(state: State, order: Order) {
  const { price, charges, cancellationKey } = order;
  // A cancellation that was already accepted is not checked for obstacles, so its view never says
  // 'blocked'.
  const obstacle = cancellationKey ? undefined : cancellationObstacle(state, order);
  // Once a closing refund exists, its amount is shown. Until then, the paid amount stands in for
  // it.
  const paid = closingRefundOf(order)?.amount ?? paidAmountOf(order);
  // Points count as spent once there is a payment, and as reserved before. An unpaid order with
  // 500 points shows a pointsRefund of 0 and a heldPointsRelease of 500.
  const [spent, reserved] = charges.length > 0 ? [price.points, 0] : [0, price.points];
  return {
    orderId: order.id,
    status: cancellationKey ? 'accepted' : 'preview',
    canExecute: !cancellationKey && !obstacle,
    mode: obstacle ? 'blocked' : modeOf(order),
    blockedReason: obstacle ?? null,
    currency: price.currency,
    originalCashAmount: paid,
    cashRefundAmount: obstacle ? 0 : paid,
    originalPoints: spent,
    pointsRefund: obstacle ? 0 : spent,
    paymentCount: charges.length,
    freeCancelDeadlineAt: iso(freeCancelDeadlineOf(order)),
    financial: {
      heldPointsRelease: obstacle ? 0 : reserved,
      paymentBreakdown: obstacle ? [] : breakdownOf(order),
      deductionsAmount: 0,
      nonrefundableAmount: obstacle === 'LATE_NONREFUNDABLE' ? paid : 0,
      refundEtaBusinessDays: paid > 0 && !obstacle ? { min: 5, max: 10 } : null,
    },
  };
}

export const orderCancellation: AddRoutes = (backend) => {
  const { web, state } = backend;

  web.get(`${ORDER_PATH}/cancel`, (call) => {
    const order = requestedOrder(state, call, 'student');
    const [previewId, token, operationKey] = [randomUUID(), randomUUID(), randomUUID()];
    const expiresAt = state.now() + PREVIEW_LIFETIME_MS;
    const shown = { orderId: order.id, orderVersion: order.updatedAt };
    // Each request stores its own preview, even for an order that can't be cancelled at the
    // moment. An earlier preview is not replaced by a later one.
    previews(state).set(previewId, { ...shown, token, operationKey, expiresAt });
    return respond({
      ...previewView(state, order),
      previewId,
      previewToken: token,
      operationKey,
      expiresAt: iso(expiresAt),
    });
  });

  web.post(`${ORDER_PATH}/cancel`, async (call) => {
    const { previewId, previewToken, operationKey } = await jsonBody(call);
    const order = requestedOrder(state, call, 'student');
    if (!text(previewId)) throw refusal(400, 'CANCELLATION_PREVIEW_REQUIRED');
    const preview = previews(state).get(text(previewId));
    // An unknown preview gives undefined here, so it gets the same answer as a preview of another
    // order. After this line, preview is known to exist.
    if (preview?.orderId !== order.id) throw refusal(404, 'PREVIEW_NOT_FOUND');
    if (preview.token !== previewToken || preview.operationKey !== operationKey) {
      throw refusal(400, 'PREVIEW_TOKEN_INVALID');
    }
    // If the keys are equal, this preview has already cancelled the order. The request then skips
    // the checks for age and changes, which would fail after the cancellation, and nothing is
    // cancelled twice.
    if (order.cancellationKey !== preview.operationKey) {
      // A preview is still valid at the exact moment of expiresAt. A stale or blocked cancellation
      // is answered with success false instead of a refusal.
      if (preview.orderVersion !== order.updatedAt || state.now() > preview.expiresAt) {
        return respond({ success: false, status: 'stale', error: 'PREVIEW_STALE' });
      }
      // Checked again because a preview is also given out for a blocked order, and having one is
      // no permission to cancel.
      const obstacle = cancellationObstacle(state, order);
      if (obstacle) return respond({ success: false, status: 'blocked', error: obstacle });
      cancelOrder(backend, order, preview.operationKey);
    }
    return respond({ success: true, status: 'accepted' });
  });
};
