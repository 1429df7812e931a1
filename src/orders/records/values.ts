import { type Fields, fieldsOf, isRecord, recordsOf } from '@/domain/fields';
import { isInstant } from '@/domain/zonedTime';

import type { OrderSlot } from '../orderTypes';

/** Reads a record that may be missing. */
export function optionalRecord<Read>(value: unknown, read: (record: Fields) => Read) {
  return isRecord(value) ? read(fieldsOf(value)) : undefined;
}

const ISO_TIMESTAMP = /^\d{4}-\d{2}-\d{2}T\d{2}:\d{2}:\d{2}(?:\.\d{1,9})?(?:Z|[+-]\d{2}:\d{2})$/;

/** Accepts only a complete time with its zone, which every device reads alike. */
export const isTimestamp = (value: unknown): value is string =>
  isInstant(value) && ISO_TIMESTAMP.test(value);

/** Returns an empty string for an invalid time. */
export const instantOf = (value: unknown) => (isInstant(value) ? value : '');

export function slotsOf(value: unknown): OrderSlot[] {
  return recordsOf(value)
    .map(({ start, end }) => ({ start: instantOf(start), end: instantOf(end) }))
    .filter(({ start }) => start);
}
