import { delay } from '@/runtime/network/abortSignals';

import { findUnsettledOrder, previewBookingPricing } from '../../bookingApi';
import type { BookingQuote } from '../../bookingTypes';
import { clearMonths, isSlotRefusal, removeTakenSlots } from './monthAvailability';
import { STEP, type WizardState } from './wizardState';
import { type BookingWizardModel, followKey, withEntry, type WizardStore } from './WizardStore';

/** Combines several taps or slider moves into one request. */
const SETTLE_MS = 350;
const MAX_CACHED_QUOTES = 16;

const hasSomethingToPrice = ({ selectedResort, totalHours }: BookingWizardModel) =>
  selectedResort !== undefined && totalHours > 0;

/** Leaves time for the confirmation to reach the server before the quote expires. */
const QUOTE_MARGIN_MS = 15_000;

/**
 * A quote that has expired on arrival means that the device's clock is wrong. Only the server can
 * then tell when it expires.
 */
function usableUntil({ quoteExpiresAt }: BookingQuote, now: number): number {
  const end = Date.parse(quoteExpiresAt) - QUOTE_MARGIN_MS;
  return end > now ? end : Infinity;
}

function changesForRefusal(
  model: BookingWizardModel,
  pricingError: string,
  earlierOrderId?: string,
): Partial<WizardState> {
  return {
    pricingError,
    earlierOrderId,
    lastQuote: undefined,
    ...(isSlotRefusal(pricingError) && clearMonths(model)),
  };
}

function changesForQuote(model: BookingWizardModel, quote: BookingQuote): Partial<WizardState> {
  const pointsToUse = Math.min(model.pointsToUse, quote.pricing.maxPoints);
  if (!quote.quoteId || !quote.quoteExpiresAt) {
    // With fewer points, the next request may return a valid quote.
    if (pointsToUse < model.pointsToUse) return { pointsToUse, lastQuote: undefined };
    return changesForRefusal(model, 'BOOKING_PRICE_RECONFIRMATION_REQUIRED');
  }
  const cached = { ...quote, usableUntil: usableUntil(quote, Date.now()) };
  const quotes = withEntry(model.quotes, [model.quoteKey, cached], MAX_CACHED_QUOTES);
  return { pointsToUse, lastQuote: quote, quotes };
}

async function preview(store: WizardStore, signal: AbortSignal): Promise<void> {
  const model = store.read();
  if (model.usableQuote || !hasSomethingToPrice(model)) {
    const lastQuote = model.usableQuote;
    const pointsToUse = Math.min(model.pointsToUse, lastQuote?.pricing.maxPoints ?? Infinity);
    return store.change({ lastQuote, pointsToUse, pricingLoading: false, pricingError: undefined });
  }
  store.change({ pricingLoading: true });
  await delay(SETTLE_MS, signal);
  store.change({ pricingError: undefined });
  const result = await previewBookingPricing(model.previewRequest, signal);
  // The time may be reserved by the learner's own order whose response was lost.
  const isTaken = !result.ok && isSlotRefusal(result.error);
  const ownOrderId = isTaken
    ? await findUnsettledOrder(model.previewRequest.coachUserId)
    : undefined;
  if (isTaken && !ownOrderId) await removeTakenSlots(store, signal);
  // Without the taken times, another price is on its way.
  if (signal.aborted) return;
  const now = store.read();
  const changes = result.ok
    ? changesForQuote(now, result.data)
    : changesForRefusal(now, result.error, ownOrderId);
  store.change({ ...changes, pricingLoading: false });
}

/**
 * True when there is no price to confirm, although nothing has failed and no request is running.
 */
function hasQuoteRunOut(model: BookingWizardModel): boolean {
  const { usableQuote, pricingLoading, pricingError } = model;
  return hasSomethingToPrice(model) && !usableQuote && !pricingLoading && !pricingError;
}

/** Loads the price of the choices, and renews an expired quote on the last step. */
export function followPricePreview(store: WizardStore): () => void {
  const endPreviews = followKey(
    store,
    ({ quoteKey, pricingRound }) => `${quoteKey} ${pricingRound}`,
    (signal) => preview(store, signal),
  );
  const endRenewals = store.subscribe(() => {
    const model = store.read();
    const isWaitingForPress = model.step === STEP.confirm && !model.submitting && !model.result;
    if (isWaitingForPress && hasQuoteRunOut(model)) {
      store.change({ pricingRound: model.pricingRound + 1 });
    }
  });
  return () => {
    endPreviews();
    endRenewals();
  };
}
