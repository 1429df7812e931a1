import { delay } from '@/runtime/network/abortSignals';

import { findHoldingOrder, previewBookingPricing } from '../../bookingService';
import type { BookingQuote } from '../../bookingTypes';
import { forgetMonths, isSlotRefusal } from './monthAvailability';
import { STEP, type WizardState } from './wizardState';
import { type BookingWizardModel, followKey, withEntry, type WizardStore } from './wizardStore';

/** Makes one request of a run of taps or of the slider's moves. */
const SETTLE_MS = 350;
const KEPT_QUOTES = 16;

const hasSomethingToPrice = ({ selectedResort, totalHours }: BookingWizardModel) =>
  selectedResort !== undefined && totalHours > 0;

/** A confirmation needs time to get there. */
const QUOTE_MARGIN_MS = 15_000;

/** A quote that is over on arrival tells of a wrong clock: then only the server knows its end. */
function usableUntil({ quoteExpiresAt }: BookingQuote, now: number): number {
  const end = Date.parse(quoteExpiresAt) - QUOTE_MARGIN_MS;
  return end > now ? end : Infinity;
}

function refused(
  model: BookingWizardModel,
  pricingError: string,
  earlierOrderId?: string,
): Partial<WizardState> {
  return {
    pricingError,
    earlierOrderId,
    lastQuote: undefined,
    ...(isSlotRefusal(pricingError) && forgetMonths(model)),
  };
}

function quoted(model: BookingWizardModel, quote: BookingQuote): Partial<WizardState> {
  const pointsToUse = Math.min(model.pointsToUse, quote.pricing.maxPoints);
  if (!quote.quoteId || !quote.quoteExpiresAt) {
    // Fewer points are another question, which may get a quote.
    if (pointsToUse < model.pointsToUse) return { pointsToUse, lastQuote: undefined };
    return refused(model, 'BOOKING_PRICE_RECONFIRMATION_REQUIRED');
  }
  const kept = { ...quote, usableUntil: usableUntil(quote, Date.now()) };
  const quotes = withEntry(model.quotes, [model.quoteKey, kept], KEPT_QUOTES);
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
  // The time may be the learner's own, by an order whose response was lost.
  const isTaken = !result.ok && isSlotRefusal(result.error);
  const ownOrderId = isTaken ? await findHoldingOrder(model.previewRequest.coachUserId) : undefined;
  if (signal.aborted) return;
  const now = store.read();
  const changes = result.ok ? quoted(now, result.data) : refused(now, result.error, ownOrderId);
  store.change({ ...changes, pricingLoading: false });
}

/** Nothing is wrong and nothing is on its way, and yet there is no price to confirm. */
function hasQuoteRunOut(model: BookingWizardModel): boolean {
  const { usableQuote, pricingLoading, pricingError } = model;
  return hasSomethingToPrice(model) && !usableQuote && !pricingLoading && !pricingError;
}

/** Keeps the choices priced, and renews a quote that is found to have run out on the last step. */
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
