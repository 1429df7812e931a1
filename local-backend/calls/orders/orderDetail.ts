/*
 * Shows one order in full to either of its two sides, and its status alone through a smaller
 * route. Both routes first find the order together with the viewer's side. The side then decides
 * which amounts and options the detail contains, while small view functions turn the reschedule,
 * top-up, dispute and refund into their own parts. A part that doesn't apply is null, so the
 * fields themselves stay present.
 */
import type { AddRoutes } from '../../backendContext';
import { inLanguage } from '../../core/languages';
import type { State } from '../../core/State';
import { iso, isoOrNull } from '../../core/time';
import { endOf, type Order, type Reschedule, startOf } from '../../data/orders';
import { countryName, resortName } from '../../data/resorts';
import { type Call, requireAccount } from '../../hosted/call';
import { isCancellationOffered } from '../../rules/orders/cancellation';
import { coachOfOrder, orderForViewer, type Side } from '../../rules/orders/parties';
import { closingRefundOf, refundReasonOf } from '../../rules/orders/refunds';
import { isRescheduleUsed, mayReschedule } from '../../rules/orders/reschedules';
import { COMMISSION_PERCENT } from '../../rules/prices';
import { respond } from '../responses';
import { earningsView } from './earningsView';
import { ORDER_PATH, timesView } from './orderCall';

/**
 * Shows the old and the new booking side by side, both taken from the reschedule and not from the
 * order's present slots and price. The learner's view leaves out commission and income completely:
 * spreading false adds no fields.
 */
function rescheduleView(reschedule: Reschedule, side: Side) {
  const { original, wanted } = reschedule;
  return {
    requestedAt: iso(reschedule.requestedAt),
    approvedAt: isoOrNull(reschedule.approvedAt),
    rejectedAt: isoOrNull(reschedule.rejectedAt),
    rejectedReason: reschedule.rejectedReason ?? null,
    originalSlots: timesView(original.slots),
    originalStartAt: iso(startOf(original)),
    originalEndAt: iso(endOf(original)),
    originalPayableAmount: original.price.payable,
    newSlots: timesView(wanted.slots),
    newPayableAmount: wanted.price.payable,
    newSubtotalAmount: wanted.price.subtotal,
    ...(side === 'coach' && {
      newCommissionAmount: wanted.price.commission,
      newCoachIncomeAmount: wanted.price.earnings,
      originalCoachIncomeAmount: original.price.earnings,
    }),
  };
}

function topupView({ reschedule }: Order) {
  // A rejected reschedule needs no further payment, so its top-up is hidden even if it is still
  // stored. An order without a reschedule ends up as undefined in the same way.
  const topup = reschedule?.rejectedAt ? undefined : reschedule?.topup;
  if (!topup) return null;
  return {
    requiredAmount: topup.amount,
    expiresAt: iso(topup.expiresAt),
    paidAt: isoOrNull(topup.paidAt),
    paymentMode: topup.isCoveredByPlatform ? 'platform_covered_below_minimum' : 'mobile_intent',
  };
}

function disputeView({ dispute }: Order) {
  // A closed dispute looks the same as none. Both fields are still returned as null, because this
  // object is spread into the detail and they would otherwise be missing there.
  if (!dispute || dispute.status === 'closed') {
    return { activeDisputeStatus: null, activeDispute: null };
  }
  const { status, reasonCode, description, submittedAt, coachResponse } = dispute;
  return {
    activeDisputeStatus: status,
    activeDispute: {
      reasonCode,
      description,
      submittedAt: iso(submittedAt),
      evidence: [],
      coachResponseReason: coachResponse ?? null,
    },
  };
}

function refundView(order: Order, locale: unknown) {
  // Only a closing refund is shown here. If there is none, the whole part is null, even if the
  // order has been paid.
  const refund = closingRefundOf(order);
  if (!refund) return null;
  // The refund is 'processing' until it has a settledAt. The same field decides updatedAt below,
  // which falls back to the time of the request, so the status and the time always fit together.
  return {
    status: refund.settledAt ? 'succeeded' : 'processing',
    amount: refund.amount,
    reason: inLanguage(locale, refundReasonOf(order, refund)),
    providerRefundId: refund.id,
    updatedAt: iso(refund.settledAt ?? refund.requestedAt),
    pointsUsed: order.price.points,
  };
}

/**
 * For a coach, canCancel and canReschedule are false without asking the rules, since both belong
 * to the learner. The commission and earnings are added for the coach only, so a new field about
 * the coach's income belongs in that conditional part.
 */
function detailView(state: State, order: Order, side: Side, locale: unknown) {
  const { price, resort } = order;
  // The coach is shown whichever side is looking, so coaches see their own profile here. The
  // learner appears only through the order's contact.
  const { id: userId, name, avatarUrl } = coachOfOrder(state, order);
  return {
    orderId: order.id,
    orderNo: order.number,
    viewerRole: side,
    orderStatus: order.status,
    paymentConfirming: order.isPaymentSettling,
    hasReviewed: Boolean(order.review),
    canCancel: side === 'student' && isCancellationOffered(order),
    canReschedule: side === 'student' && mayReschedule(state, order),
    rescheduleUsed: isRescheduleUsed(order),
    createdAt: iso(order.createdAt),
    startAt: iso(startOf(order)),
    endAt: iso(endOf(order)),
    slots: timesView(order.slots),
    lessonType: order.lessonType,
    adultCount: order.adults,
    childCount: order.children,
    hours: price.hours,
    currency: price.currency,
    subtotalAmount: price.subtotal,
    discountAmount: 0,
    pointsDeductionAmount: price.pointsDeduction,
    payableAmount: price.payable,
    ...(side === 'coach' && {
      commissionAmount: price.commission,
      commissionRate: COMMISSION_PERCENT,
      coachEarnings: earningsView(state, order),
    }),
    freeCancelDays: order.freeCancelDays,
    coach: { userId, name, avatarUrl },
    resort: {
      name: resortName(resort, locale),
      countryLabel: countryName(resort, locale),
      timezone: resort.timezone,
    },
    contact: order.contact,
    reschedule: order.reschedule ? rescheduleView(order.reschedule, side) : null,
    rescheduleTopup: topupView(order),
    ...disputeView(order),
    refund: refundView(order, locale),
  };
}

export const orderDetail: AddRoutes = ({ web, state }) => {
  // Finds out the side instead of requiring one, as requestedOrder does. Both routes can therefore
  // serve learners and coaches under the same path.
  const seen = (call: Call) => orderForViewer(state, requireAccount(call).id, call.req.param('id'));

  // Unlike the other order responses, this one is not wrapped in `{ ok, data }`.
  web.get(ORDER_PATH, (call) => {
    const { order, side } = seen(call);
    // The locale goes on as it was sent, and is used for the names of the resort and country and
    // for the refund reason.
    return Response.json(detailView(state, order, side, call.req.query('locale')));
  });

  web.get(`${ORDER_PATH}/status`, (call) => {
    // Reads only two fields and builds no detail, so a client can compare updatedAt with the value
    // it knows before it loads the order again.
    const { status, updatedAt } = seen(call).order;
    return respond({ orderStatus: status, updatedAt: iso(updatedAt) });
  });
};
