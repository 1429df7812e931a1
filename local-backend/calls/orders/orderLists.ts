/*
 * Lists the orders of a learner or a coach in tabs, with search, pages and a count for each tab. A
 * request first picks the account's own orders that match the filters, then sorts them into tabs
 * by who has to act next and by status. The chosen tab is ranked and cut into a page, and only the
 * orders on that page are turned into list items. Both sides share this path, and the side changes
 * which orders are visible, how tasks are ranked and which fields an item has.
 */
import { HOUR_MS } from '../../../src/domain/durations';
import { DISPUTE_ANSWER_HOURS } from '../../../src/domain/orderRules';
import type { AddRoutes } from '../../backendContext';
import { refusal } from '../../core/Refusal';
import type { State } from '../../core/State';
import { iso } from '../../core/time';
import { endOf, type Order, orders, type OrderStatus, startOf } from '../../data/orders';
import { ratingOf, reviewsOf } from '../../data/reviews/reviews';
import { type Call, requireAccount } from '../../hosted/call';
import { requestDeadlineOf } from '../../rules/orders/booking';
import { coachOfOrder, learnerOfOrder, nextActor, type Side } from '../../rules/orders/parties';
import { answerDeadlineOf, isRescheduleUsed } from '../../rules/orders/reschedules';
import { COMMISSION_PERCENT } from '../../rules/prices';
import { requireCoachAccount } from '../coach/coachAccount';
import { respond } from '../responses';
import { earningsView } from './earningsView';
import { timesView } from './orderCall';

const TABS = ['action_required', 'scheduled', 'active', 'completed', 'mobile_closed', 'all'];
const MAX_PAGE_SIZE = 50;

/**
 * A status that is missing here belongs to 'active'. A draft has 'all' as its own tab, which keeps
 * it out of 'active' and the other tabs unless the viewer has to act on it.
 */
const TAB_OF_STATUS: Partial<Record<OrderStatus, string>> = {
  draft: 'all',
  coach_confirmed: 'scheduled',
  completed: 'completed',
  cancelled: 'mobile_closed',
  coach_rejected: 'mobile_closed',
  refunded: 'mobile_closed',
};

function isIn(tab: string, order: Order, side: Side): boolean {
  // Having to act comes before the status. A confirmed order is normally in 'scheduled', but moves
  // to 'action_required' for the side that must act and stays in 'scheduled' for the other.
  const own = nextActor(order) === side ? 'action_required' : TAB_OF_STATUS[order.status];
  // Apart from 'all', an order is in at most one tab, so the counts of the other tabs never
  // include it twice.
  return tab === 'all' || tab === (own ?? 'active');
}

/** When the order goes on without the coach, if it waits for their answer. */
function coachDeadlineOf(order: Order): number | undefined {
  // The cases are checked in this order, so an unanswered request or reschedule decides the
  // deadline before a dispute does. The result is undefined if the coach has nothing to answer,
  // and callers must handle that.
  const { status, reschedule, dispute } = order;
  if (status === 'paid_pending_coach_confirm') return requestDeadlineOf(order);
  if (status === 'reschedule_pending' && reschedule) return answerDeadlineOf(reschedule);
  return dispute?.status === 'submitted'
    ? dispute.submittedAt + DISPUTE_ANSWER_HOURS * HOUR_MS
    : undefined;
}

/** The coach's tasks end at their deadlines; all else has waited since its latest change. */
const urgencyOf = (order: Order, side: Side): number =>
  (side === 'coach' ? coachDeadlineOf(order) : undefined) ?? order.updatedAt;

/**
 * Scheduled lessons are sorted by their start, open tasks by their urgency, and all others by their
 * latest change.
 */
function rankIn(tab: string, order: Order, side: Side): number {
  // The sort is ascending, so the next lesson comes first.
  if (tab === 'scheduled') return startOf(order);
  // Tasks start with the earliest deadline or the longest wait. The minus sign puts the latest
  // change first elsewhere: values of 1000 and 2000 become -1000 and -2000, so the order changed
  // at 2000 leads.
  return tab === 'action_required' ? urgencyOf(order, side) : -order.updatedAt;
}

function listItem(state: State, order: Order, side: Side) {
  // Resort names are returned in all three languages, so the list takes no locale.
  const { price, resort, reschedule, dispute } = order;
  const { name_en, name_zh_cn, name_zh_tw, timezone } = resort;
  return {
    id: order.id,
    order_no: order.number,
    status: order.status,
    lesson_type: order.lessonType,
    start_at: iso(startOf(order)),
    end_at: iso(endOf(order)),
    created_at: iso(order.createdAt),
    updated_at: iso(order.updatedAt),
    currency: price.currency,
    hours: price.hours,
    adult_count: order.adults,
    child_count: order.children,
    subtotal_amount: price.subtotal,
    payable_amount: price.payable,
    reviewed: Boolean(order.review),
    payment_confirming: order.isPaymentSettling,
    reschedule_used: isRescheduleUsed(order),
    active_dispute_status: dispute && dispute.status !== 'closed' ? dispute.status : null,
    resort: { name_en, name_zh_cn, name_zh_tw, timezone },
    snapshot_json: {
      slots: timesView(order.slots),
      currency: price.currency,
      reschedule_request: reschedule && {
        newSlots: timesView(reschedule.wanted.slots),
        newStartAt: iso(startOf(reschedule.wanted)),
        newEndAt: iso(endOf(reschedule.wanted)),
        newPayableAmount: reschedule.wanted.price.payable,
        currency: price.currency,
      },
    },
    ...(side === 'coach' ? coachFields(state, order) : learnerFields(state, order)),
  };
}

/**
 * The rating is worked out from the coach's reviews for each item, so it is the present rating and
 * not the one at the time of booking.
 */
function learnerFields(state: State, order: Order) {
  const { id, name, avatarUrl } = coachOfOrder(state, order);
  const { average, count } = ratingOf(reviewsOf(state, id));
  return {
    coach_user_id: id,
    coach: { public_name: name, avatar_url: avatarUrl, avg_rating: average, rating_count: count },
  };
}

function coachFields(state: State, order: Order) {
  const { id, name, avatarUrl } = learnerOfOrder(state, order);
  // The same deadline that ranks the coach's tasks is shown as answer_by, so the list order and
  // the displayed time agree.
  const deadline = coachDeadlineOf(order);
  return {
    answer_by: deadline === undefined ? null : iso(deadline),
    student_user_id: id,
    student_profile: { user_id: id, display_name: name, avatar_url: avatarUrl },
    commission_rate: COMMISSION_PERCENT,
    commission_amount: order.price.commission,
    coach_earnings: earningsView(state, order),
  };
}

/** The search and the lesson type also limit the counts of all tabs. */
function listPage(state: State, call: Call, side: Side) {
  const { id } = requireAccount(call);
  const { tab = 'all', search = '', lessonType, ...paging } = call.req.query();
  // Text such as 'abc' becomes NaN and an empty value becomes 0. Both fail the check below, as
  // does 2.5, so the slice further down only gets whole positive numbers.
  const [page, pageSize] = [Number(paging.page ?? 1), Number(paging.pageSize ?? 10)];
  const isPage = [page, pageSize].every((count) => Number.isInteger(count) && count >= 1);
  if (!TABS.includes(tab) || !isPage || pageSize > MAX_PAGE_SIZE) {
    throw refusal(400, 'INVALID_QUERY');
  }
  // A coach doesn't see drafts, while the learner does. An empty search matches every number, and
  // the search text is trimmed and put in upper case before it is compared.
  const own = orders(state).filter(
    (order) =>
      (side === 'coach'
        ? order.coachId === id && order.status !== 'draft'
        : order.learnerId === id) &&
      order.number.includes(search.trim().toUpperCase()) &&
      (!lessonType || order.lessonType === lessonType),
  );
  const ordersIn = (name: string) => own.filter((order) => isIn(name, order, side));
  // ordersIn returns a new array each time, so sorting it in place doesn't change the order of
  // own.
  const listed = ordersIn(tab).sort((a, b) => rankIn(tab, a, side) - rankIn(tab, b, side));
  // Page 2 with 10 items has an end of 20 and takes positions 10 to 19. With exactly 20 orders,
  // hasMore is false. A page beyond the last one has no items but still the right total and
  // counts.
  const end = page * pageSize;
  return {
    items: listed.slice(end - pageSize, end).map((order) => listItem(state, order, side)),
    total: listed.length,
    page,
    pageSize,
    hasMore: end < listed.length,
    counts: Object.fromEntries(TABS.map((name) => [name, ordersIn(name).length])),
  };
}

export const orderLists: AddRoutes = ({ web, state }) => {
  web.get('/api/mobile/orders', (call) => respond(listPage(state, call, 'student')));

  web.get('/api/mobile/coach/orders', (call) => {
    // Called only to refuse accounts that are not coaches. It has to run first, since listPage
    // itself requires just an account.
    requireCoachAccount(state, call);
    return respond(listPage(state, call, 'coach'));
  });
};
