import { internationalPhoneNumber } from '@/domain/phoneCountries';
import type { Locale } from '@/i18n/locales';
import { isStripeMobileConfigured } from '@/runtime/config/mobileEnv';

import { confirmBooking } from '../../bookingApi';
import { openOrder } from '../../bookingMoves';
import type { BoardType, BookingConfirmRequest, BookingQuote } from '../../bookingTypes';
import { removeBookingDraft } from './bookingDraft';
import { clearMonths, isSlotRefusal, removeTakenSlots } from './monthAvailability';
import { STEP, type WizardState } from './wizardState';
import type { BookingWizardModel, WizardStore } from './WizardStore';

const OUTDATED_QUOTE = [
  'BOOKING_QUOTE_EXPIRED',
  'BOOKING_PRICE_RECONFIRMATION_REQUIRED',
  'BOOKING_POINTS_CHANGED',
];

function confirmRequest(
  model: BookingWizardModel,
  sportType: BoardType,
  { quoteId, expectedPricing }: BookingQuote,
  locale: Locale,
): BookingConfirmRequest {
  const slots = model.selectedSlots.map(({ start, end }) => ({ start, end }));
  return {
    ...model.previewRequest,
    startAt: slots[0]?.start ?? '',
    endAt: slots.at(-1)?.end ?? '',
    slots,
    sportType,
    contactName: model.contactName,
    contactPhone: internationalPhoneNumber(model.contactCountryCode, model.contactPhone),
    contactEmail: model.contactEmail,
    note: model.notes,
    legalAcknowledgements: model.legalAcknowledgements,
    paymentChannel: model.paymentChannel,
    paymentMode: isStripeMobileConfigured ? 'mobile_intent' : 'stripe_checkout',
    locale,
    quoteId,
    expectedPricing,
  };
}

/** Returns the changes for the data that a refusal makes outdated. */
async function afterRefusal(store: WizardStore, code: string): Promise<Partial<WizardState>> {
  const model = store.read();
  // The price or the balance has changed for all other quotes too.
  if (OUTDATED_QUOTE.includes(code)) {
    return { quotes: new Map(), lastQuote: undefined, pricingRound: model.pricingRound + 1 };
  }
  const isTaken = isSlotRefusal(code);
  if (!isTaken && code !== 'MIN_BOOKING_HOURS') return {};
  const step = STEP.dateTime;
  if (isTaken && (await removeTakenSlots(store))) return { step };
  const noSlots = { selectedSlots: [], slotSelectionStale: true };
  return { step, ...noSlots, ...(isTaken && clearMonths(model)) };
}

function refuseIncomplete(store: WizardStore, { canProceed, pricingLoading }: BookingWizardModel) {
  const step = canProceed.indexOf(false);
  // A new quote is being loaded, and the learner has to confirm it with another press.
  if (step === STEP.confirm && pricingLoading) {
    return store.change({ submitError: 'BOOKING_QUOTE_EXPIRED' });
  }
  const submitError = step === STEP.dateTime ? 'SLOT_NOT_FOUND' : 'INVALID_BOOKING_REQUEST';
  store.change({ step, submitError });
}

export async function submitBooking(store: WizardStore, coachId: string, locale: Locale) {
  if (store.read().submitting || store.read().result) return;
  // Any change re-evaluates the quote, which may have expired while the screen was idle.
  store.change({ submitError: undefined, earlierOrderId: undefined });
  const model = store.read();
  const { sportType, usableQuote } = model;
  if (model.canProceed.includes(false) || !sportType || !usableQuote) {
    return refuseIncomplete(store, model);
  }

  store.change({ submitting: true });
  const response = await confirmBooking(
    confirmRequest(model, sportType, usableQuote, locale),
  ).catch(() => ({ ok: false, error: 'device_store_failed' }) as const);
  if (!response.ok) {
    const outdated = await afterRefusal(store, response.error);
    return store.change({ submitting: false, submitError: response.error, ...outdated });
  }
  if (response.data.kind === 'earlierOrder') {
    const { orderId } = response.data;
    store.change({ submitting: false, earlierOrderId: orderId });
    return openOrder(orderId);
  }
  const { order } = response.data;
  const { isVisible, step, quoteKey } = store.read();
  const isWaiting = isVisible && step === STEP.confirm && quoteKey === model.quoteKey;
  removeBookingDraft(coachId);
  store.change({ submitting: false, result: order, startsPayment: isWaiting });
  // The order reserves times and points, so learners who have left the screen must see it. Those who
  // have gone back or used other points meanwhile must not pay for what they no longer want.
  if (!isWaiting) openOrder(order.orderId);
}
