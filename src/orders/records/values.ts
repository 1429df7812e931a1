import { type Fields, fieldsOf, isRecord, recordsOf } from '@/domain/fields';
import { isInstant } from '@/domain/zonedTime';

import type { OrderSlot } from '../orderTypes';

/** Reads a record that may be missing. */
export function optionalRecord<Read>(value: unknown, read: (record: Fields) => Read) {
  return isRecord(value) ? read(fieldsOf(value)) : undefined;
}

/** Returns an empty string for an invalid time. */
export const instantOf = (value: unknown) => (isInstant(value) ? value : '');

export function slotsOf(value: unknown): OrderSlot[] {
  return recordsOf(value)
    .map(({ start, end }) => ({ start: instantOf(start), end: instantOf(end) }))
    .filter(({ start }) => start);
}
