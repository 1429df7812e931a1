/*
 * Turns the wizard's choices into a plain record for the device and turns stored records back into
 * checked drafts. Autosave builds a draft with `draftOf` and writes it. When the wizard opens, the
 * stored record passes through `draftIn`, and `loadedChoices` then decides which of its fields
 * still fit the coach's offer and the search.
 */
import { clamp } from '@/domain/clamp';
import { countOf, fieldsOf, numberOf, oneOf, textOf } from '@/domain/fields';
import { ownCallingCode } from '@/i18n/ownCallingCode';
import { StoredRecord } from '@/runtime/storage/StoredRecord';

import { BOARD_TYPES } from '../../bookingTypes';
import { type PaymentChannel, readPaymentChannel } from '../../paymentTypes';
import { type DraftedChoices, STEP } from './wizardState';

/** The device stores one draft per coach. Only the owner may see its contact, notes and points. */
export interface BookingDraft extends Omit<DraftedChoices, 'paymentChannel'> {
  version: 1;
  /**
   * `loadedChoices` compares this with the current user. On a mismatch it still uses the resort,
   * date, sport and riders, but not the personal fields.
   */
  ownerId: string;
  /** Undefined when the stored channel is no longer offered. */
  paymentChannel: PaymentChannel | undefined;
}

/**
 * Callers pass the whole wizard model, so the fields are picked one by one. Spreading it would
 * store the offer and derived values too, and autosave would restart whenever one of those
 * changed.
 */
export function draftOf(choices: DraftedChoices, ownerId: string): BookingDraft {
  return {
    version: 1,
    ownerId,
    step: choices.step,
    selectedResortId: choices.selectedResortId,
    selectedDate: choices.selectedDate,
    sportType: choices.sportType,
    adultCount: choices.adultCount,
    childCount: choices.childCount,
    contactName: choices.contactName,
    contactCountryCode: choices.contactCountryCode,
    contactPhone: choices.contactPhone,
    contactEmail: choices.contactEmail,
    notes: choices.notes,
    pointsToUse: choices.pointsToUse,
    paymentChannel: choices.paymentChannel,
  };
}

function draftIn(record: unknown): BookingDraft | undefined {
  const stored = fieldsOf(record);
  const { version, step, selectedResortId, selectedDate, sportType } = stored;
  const paymentChannel = readPaymentChannel(stored.paymentChannel);
  if (version !== 1 || typeof selectedResortId !== 'string' || typeof selectedDate !== 'string') {
    return undefined;
  }
  // An unreadable channel discards the whole draft, except for this one value, which keeps the
  // other choices and leaves the channel undefined.
  if (!paymentChannel && stored.paymentChannel !== 'wechat_pay') return undefined;
  // Other fields fall back one by one instead of rejecting the draft: a step of -2 or 1.5 becomes
  // 0, for example. `loadedChoices` validates the rider counts before using them.
  return {
    version,
    ownerId: textOf(stored.ownerId),
    step: Number.isInteger(step) ? clamp(Number(step), 0, STEP.confirm) : 0,
    selectedResortId,
    selectedDate,
    sportType: oneOf(BOARD_TYPES, sportType),
    adultCount: numberOf(stored.adultCount) ?? 1,
    childCount: countOf(stored.childCount),
    contactName: textOf(stored.contactName),
    contactCountryCode: textOf(stored.contactCountryCode) || ownCallingCode(),
    contactPhone: textOf(stored.contactPhone),
    contactEmail: textOf(stored.contactEmail),
    notes: textOf(stored.notes),
    pointsToUse: Math.max(0, Math.floor(countOf(stored.pointsToUse))),
    paymentChannel,
  };
}

// Drafts are optional, so a failure to store one must not prevent a booking.

const recordOf = (coachId: string) =>
  new StoredRecord({ name: 'alpinix.booking-draft.v1.', id: coachId, read: draftIn });

export const readBookingDraft = (coachId: string) => recordOf(coachId).read();

export function writeBookingDraft(coachId: string, draft: BookingDraft): void {
  void recordOf(coachId).write(draft);
}

export function removeBookingDraft(coachId: string): void {
  void recordOf(coachId).remove();
}
