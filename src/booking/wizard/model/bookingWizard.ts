import type { Locale } from '@/i18n/locales';
import { recordChanges } from '@/runtime/recordChanges';

import type { BookingInit } from '../../bookingTypes';
import { readBookingDraft } from './bookingDraft';
import { followDraft } from './draftAutosave';
import { loadedChoices } from './loadedChoices';
import { followMonthAvailability } from './monthAvailability';
import { followPricePreview } from './pricePreview';
import { submitBooking } from './submitBooking';
import { wizardChoices } from './wizardChoices';
import { initialWizardState, type SearchedChoices } from './wizardState';
import { type WizardStore, wizardStore } from './wizardStore';

export type BookingWizard = ReturnType<typeof createBookingWizard>;

/** The earlier order may have been paid or cancelled, which frees its times. */
function followEarlierOrder(store: WizardStore): () => void {
  return recordChanges.subscribe('orders', () => {
    const { earlierOrderId, pricingRound } = store.read();
    if (!earlierOrderId) return;
    store.change({
      earlierOrderId: undefined,
      pricingError: undefined,
      pricingRound: pricingRound + 1,
    });
  });
}

function changes<State extends object>(state: State, values: Partial<State>): boolean {
  return Object.entries(values).some(([name, value]) => state[name as keyof State] !== value);
}

/** The state of a booking with one coach. Times, price and draft are only updated after `start`. */
export function createBookingWizard(coachId: string, userId: string, searched: SearchedChoices) {
  const store = wizardStore(initialWizardState(searched));
  return {
    ...wizardChoices(store),
    read: store.read,
    subscribe: store.subscribe,
    /**
     * Applies the coach's offer. Later calls keep the choices that the learner may have changed.
     */
    open: async (init: BookingInit) => {
      const draft = store.read().init ? undefined : await readBookingDraft(coachId);
      if (store.read().init) return store.change({ init });
      const present = store.read();
      const choicesWith = (draftToUse: typeof draft) =>
        loadedChoices(present, { init, draft: draftToUse, searched, userId });
      const choices = choicesWith(draft);
      // Just looking into the wizard stores a draft too, but that one changes nothing.
      const draftRestored = changes({ ...present, ...choicesWith(undefined) }, choices);
      store.change({ ...choices, init, draftRestored });
    },
    submit: (locale: Locale) => submitBooking(store, coachId, locale),
    notePaymentStart: () => store.change({ startsPayment: false }),
    /** Marks the wizard as visible until the returned function is called. */
    markVisible: () => {
      store.change({ isVisible: true });
      return () => store.change({ isVisible: false });
    },
    /**
     * Keeps the times, the price and the draft up to date until the returned function is called.
     */
    start: () => {
      const cleanups = [
        followMonthAvailability(store),
        followPricePreview(store),
        followDraft(store, coachId, userId),
        followEarlierOrder(store),
      ];
      return () => cleanups.forEach((cleanup) => cleanup());
    },
  };
}
