import type { Locale } from '@/i18n/locales';

import { fetchBookingInit } from '../../bookingService';
import { readBookingDraft } from './bookingDraft';
import { followDraft } from './draftAutosave';
import { loadedChoices } from './loadedChoices';
import { followMonthAvailability } from './monthAvailability';
import { followPricePreview } from './pricePreview';
import { submitBooking } from './submitBooking';
import { wizardChoices } from './wizardChoices';
import { initialWizardState, type SearchedChoices } from './wizardState';
import { wizardStore } from './wizardStore';

/** What a load depends on. */
interface WizardSetting {
  locale: Locale;
  searched: SearchedChoices;
}

export type BookingWizard = ReturnType<typeof createBookingWizard>;

/** One learner's way to a booking with one coach. It loads nothing and keeps nothing until told to. */
export function createBookingWizard(coachId: string, userId: string, opening: WizardSetting) {
  const store = wizardStore(initialWizardState(opening.searched));
  let setting = opening;
  let loads = 0;

  async function reload(): Promise<void> {
    // Loading would take the payment's view away, and bringing it back would pay again.
    if (store.read().result) return;
    if (!coachId) return store.change({ loading: false, error: 'coachId_required' });
    const load = ++loads;
    const { locale, searched } = setting;
    store.change({ loading: true, error: undefined });
    const [answer, draft] = await Promise.all([
      fetchBookingInit({ coachId, locale }),
      readBookingDraft(coachId),
    ]);
    if (load !== loads || store.read().result) return;
    if (!answer.ok) return store.change({ loading: false, error: answer.error });
    const init = answer.data;
    const choices = loadedChoices(store.read(), { init, draft, searched, userId });
    store.change({ ...choices, init, draftRestored: draft !== undefined, loading: false });
  }

  return {
    ...wizardChoices(store),
    read: store.read,
    subscribe: store.subscribe,
    reload,
    /** The newest load holds. */
    load: (next: WizardSetting) => {
      setting = next;
      return reload();
    },
    submit: () => submitBooking(store, coachId, setting.locale),
    /** Keeps times, price and draft up with the choices, until the returned function is called. */
    start: () => {
      const ends = [
        followMonthAvailability(store),
        followPricePreview(store),
        followDraft(store, coachId, userId),
      ];
      return () => ends.forEach((end) => end());
    },
  };
}
