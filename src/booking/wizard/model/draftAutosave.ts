/*
 * Saves the draft through `followKey`, with the serialized draft as the key, so changes to other
 * state don't restart the pause.
 */
import { whenIdle } from '@/platform/whenIdle';
import { abortable, delay } from '@/runtime/network/abortSignals';

import { draftOf, writeBookingDraft } from './bookingDraft';
import { type BookingWizardModel, followKey, type WizardStore } from './WizardStore';

const SETTLE_MS = 600;

/** Stores the choices after a short pause in editing, until the booking has been made. */
export function followDraft(store: WizardStore, coachId: string, userId: string): () => void {
  // Once there is a result this gives null, which changes the key and aborts a save that is still
  // waiting.
  const wanted = (model: BookingWizardModel) =>
    model.init && !model.result ? draftOf(model, userId) : null;
  return followKey(
    store,
    (model) => JSON.stringify(wanted(model)),
    async (signal) => {
      // Reading before the pause is enough, as a later edit starts a new run.
      const draft = wanted(store.read());
      if (!draft) return;
      await delay(SETTLE_MS, signal);
      await abortable(signal, whenIdle);
      writeBookingDraft(coachId, draft);
    },
  );
}
