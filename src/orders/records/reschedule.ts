/*
 * Turns loosely typed records about moving a lesson into typed values: the open slots, a price
 * preview and a payment step. Each exported reader maps one record field by field through shared
 * helpers and does not call the others.
 */
import { countOf, type Fields, numberOf, recordsOf, textOf } from '@/domain/fields';
import { isTimeZone } from '@/domain/zonedTime';

import type { OrderSlot } from '../orderTypes';
import { instantOf } from './values';

export interface OpenSlot extends OrderSlot {
  id: string;
  hours: number;
}

interface RescheduleAvailability {
  slots: OpenSlot[];
  resortTimezone: string;
  /** The current number of lesson hours in the order. */
  originalHours: number;
}

export interface ReschedulePreview {
  /**
   * May be undefined, so a caller has to tell an unknown amount from an amount of 0.
   */
  newPayableAmount: number | undefined;
  currency: string;
}

interface TopupIntent {
  /** With `paid` and `confirming`, there is nothing left to pay. */
  state: string;
  clientSecret: string;
  returnUrl: string;
}

/**
 * An invalid time becomes an empty string, and the filter then drops the whole slot, as it does
 * for an empty ID. An unrecognised time zone also becomes an empty string.
 */
export const readAvailability = (record: Fields): RescheduleAvailability => ({
  slots: recordsOf(record.slots)
    .map((slot) => ({
      id: textOf(slot.id),
      start: instantOf(slot.start),
      end: instantOf(slot.end),
      hours: countOf(slot.hours),
    }))
    .filter(({ id, start, end }) => id && start && end),
  resortTimezone: isTimeZone(record.resortTimezone) ? record.resortTimezone : '',
  originalHours: countOf(record.originalHours),
});

export const readReschedulePreview = (record: Fields): ReschedulePreview => ({
  newPayableAmount: numberOf(record.newPayableAmount),
  currency: textOf(record.currency),
});

export const readTopupIntent = (record: Fields): TopupIntent => ({
  state: textOf(record.state),
  clientSecret: textOf(record.clientSecret),
  returnUrl: textOf(record.returnUrl),
});
