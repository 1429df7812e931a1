import { countOf, type Fields, fieldsOf, recordsOf, textOf, textOrNull } from '@/domain/fields';
import { randomUuid } from '@/platform/randomUuid';
import { queryOf } from '@/runtime/network/webUrls';

import { COACH_API, readCoachRecord, writeCoachRecord } from './callCoachApi';

export interface SlotOrderSummary {
  student_name: string | null;
  resort_name: string | null;
  order_no: string | null;
  created_at: string | null;
  status: string | null;
}

export interface AvailabilitySlot {
  id: string;
  start_at: string;
  end_at: string;
  /** Either "available" or "blocked". */
  slot_type: string;
  linked_order_id: string | null;
  orderSummary: SlotOrderSummary | null;
  /** Whether an open time begins too soon to be booked. The server does not say it. */
  isClosed?: boolean;
}

export interface AvailabilitySnapshot {
  slots: AvailabilitySlot[];
  /** A batch must send this as its `expectedVersion`. */
  version: number;
  /** The time zone of the calendar, which can differ from the requested one. */
  timezone: string | null;
  summary: { availableHours30d: number };
}

export type AvailabilityOperation =
  { type: 'delete'; id: string } | { type: 'create' | 'block'; startAt: string; endAt: string };

const readOrderSummary = (order: Fields): SlotOrderSummary => ({
  student_name: textOrNull(order.student_name),
  resort_name: textOrNull(order.resort_name),
  order_no: textOrNull(order.order_no),
  created_at: textOrNull(order.created_at),
  status: textOrNull(order.status),
});

const readSlot = (slot: Fields): AvailabilitySlot => ({
  id: textOf(slot.id),
  start_at: textOf(slot.start_at),
  end_at: textOf(slot.end_at),
  slot_type: textOf(slot.slot_type),
  linked_order_id: textOrNull(slot.linked_order_id),
  orderSummary: slot.orderSummary ? readOrderSummary(fieldsOf(slot.orderSummary)) : null,
});

const hasTimes = ({ start_at, end_at }: AvailabilitySlot) =>
  Number.isFinite(Date.parse(start_at) + Date.parse(end_at));

/**
 * Returns undefined without a list of slots, so that a broken response does not look like an empty
 * calendar.
 */
function readSnapshot(response: Fields): AvailabilitySnapshot | undefined {
  if (!Array.isArray(response.slots)) return undefined;
  return {
    slots: recordsOf(response.slots).map(readSlot).filter(hasTimes),
    version: countOf(response.version),
    timezone: textOrNull(response.timezone),
    summary: { availableHours30d: countOf(fieldsOf(response.summary).availableHours30d) },
  };
}

/** Loads the slots between two ISO timestamps. */
export function fetchAvailability(
  from: string,
  to: string,
  timezone: string,
  locale: string,
  signal?: AbortSignal,
) {
  const query = queryOf({ from, to, timezone, locale });
  return readCoachRecord(readSnapshot, `${COACH_API}/availability?${query}`, { signal });
}

export function saveAvailabilityBatch(
  operations: readonly AvailabilityOperation[],
  expectedVersion: number,
) {
  return writeCoachRecord(
    ({ changed }) => ({ changed: countOf(changed) }),
    `${COACH_API}/availability/batch`,
    {
      method: 'POST',
      body: { operations, expectedVersion, idempotencyKey: randomUuid() },
      changes: 'coachTimes',
    },
  );
}
