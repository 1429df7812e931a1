import { isRecord } from '@/domain/fields';
import { isInstant } from '@/domain/zonedTime';

import {
  ORDER_LIST_TABS,
  type OrdersListPage,
  type OrderViewer,
  SETTLEMENT_STATUSES,
} from '../orderTypes';
import { isTimestamp } from './values';

type Check = (value: unknown) => boolean;

const text: Check = (value) => typeof value === 'string';
const filledText: Check = (value) => typeof value === 'string' && value.trim() !== '';
const flag: Check = (value) => typeof value === 'boolean';
const currency: Check = (value) => typeof value === 'string' && /^[A-Z]{3}$/.test(value);
const timestamp: Check = isTimestamp;
const amount: Check = (value) => typeof value === 'number' && Number.isFinite(value) && value >= 0;
const count: Check = (value) => amount(value) && Number.isSafeInteger(value);
const countFromOne: Check = (value) => count(value) && value !== 0;

const orNull =
  (check: Check): Check =>
  (value) =>
    value === null || check(value);
const listOf =
  (check: Check): Check =>
  (value) =>
    Array.isArray(value) && value.every(check);
const allOf =
  (...checks: Check[]): Check =>
  (value) =>
    checks.every((check) => check(value));

const required =
  (fields: Record<string, Check>): Check =>
  (value) =>
    isRecord(value) && Object.entries(fields).every(([name, check]) => check(value[name]));
const optional =
  (fields: Record<string, Check>): Check =>
  (value) =>
    isRecord(value) &&
    Object.entries(fields).every(([name, check]) => orNull(check)(value[name] ?? null));

/** Checks that the second time is after the first if the record contains both. */
const inOrder =
  (first: string, second: string): Check =>
  (value) => {
    const { [first]: start, [second]: end } = isRecord(value) ? value : {};
    return !isInstant(start) || !isInstant(end) || Date.parse(end) > Date.parse(start);
  };

const slots = listOf(
  allOf(required({ start: timestamp, end: timestamp }), inOrder('start', 'end')),
);

const snapshot = optional({
  slots,
  currency,
  order_currency: currency,
  paid_currency: currency,
  platform_currency: currency,
  stripe_checkout_currency: currency,
  reschedule_request: allOf(
    optional({
      newSlots: slots,
      newStartAt: timestamp,
      newEndAt: timestamp,
      newPayableAmount: amount,
      currency,
      newCurrency: currency,
    }),
    inOrder('newStartAt', 'newEndAt'),
  ),
});

const settlementAgrees: Check = (value) => {
  const { settlementStatus: status, actualNetAmount, settledAt } = isRecord(value) ? value : {};
  const isCredited = actualNetAmount !== null;
  if (isCredited !== (settledAt !== null)) return false;
  return status === 'processing' || isCredited === (status === 'settled' || status === 'adjusted');
};

const earnings = allOf(
  required({
    grossAmount: amount,
    commissionRate: amount,
    commissionAmount: amount,
    estimatedNetAmount: amount,
    displayAmount: amount,
    actualNetAmount: orNull(amount),
    settlementStatus: (value) => SETTLEMENT_STATUSES.some((status) => status === value),
    settledAt: orNull(timestamp),
  }),
  settlementAgrees,
);

const order = allOf(
  required({ id: filledText, status: filledText }),
  optional({
    order_no: text,
    lesson_type: text,
    start_at: timestamp,
    end_at: timestamp,
    created_at: timestamp,
    updated_at: timestamp,
    currency,
    hours: amount,
    adult_count: amount,
    child_count: amount,
    subtotal_amount: amount,
    payable_amount: amount,
    reviewed: flag,
    payment_confirming: flag,
    reschedule_used: flag,
    active_dispute_status: text,
    resort: optional({ name_en: text, name_zh_cn: text, name_zh_tw: text, timezone: text }),
    snapshot_json: snapshot,
  }),
  inOrder('start_at', 'end_at'),
);

const VIEWS: Record<OrderViewer, Check> = {
  student: optional({
    coach: optional({
      public_name: text,
      avatar_url: text,
      avg_rating: amount,
      rating_count: amount,
    }),
  }),
  coach: optional({
    student_profile: optional({ user_id: text, display_name: text, avatar_url: text }),
    commission_rate: amount,
    commission_amount: amount,
    coach_earnings: earnings,
  }),
};

function hasPageShape(value: unknown, view: OrderViewer): value is OrdersListPage {
  return required({
    items: listOf(allOf(order, VIEWS[view])),
    total: count,
    page: countFromOne,
    pageSize: countFromOne,
    hasMore: flag,
    counts: required(Object.fromEntries(ORDER_LIST_TABS.map((tab) => [tab, count]))),
  })(value);
}

/**
 * Checks that a page is valid and consistent. A single invalid order makes the whole page invalid.
 */
export function isOrdersListPayload(value: unknown, view: OrderViewer): value is OrdersListPage {
  if (!hasPageShape(value, view)) return false;
  const { items, total, page, pageSize, hasMore, counts } = value;
  const left = Math.max(0, total - (page - 1) * pageSize);
  return (
    new Set(items.map(({ id }) => id)).size === items.length &&
    items.length === Math.min(pageSize, left) &&
    hasMore === left > pageSize &&
    counts.all >= total &&
    ORDER_LIST_TABS.every((tab) => counts[tab] <= counts.all)
  );
}
