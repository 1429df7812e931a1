/*
 * Holds the form of one pricing editor and keeps it in step with the server. Each loaded record is
 * merged into the form by the loader's callback, so edits outlast a reload. A save goes through
 * sendOnNewest, which gets one function to send the form and one to load the newest record and
 * judge whether sending is still right. The saving flag blocks both a second save and any input
 * until the answer is there.
 */
import { ObservableState } from '@/runtime/ObservableState';
import { RecordLoader } from '@/runtime/RecordLoader';

import { VERSION_CONFLICT } from '../../coachApi';
import { fetchPricing, type PricingBootstrap, savePricing } from '../../coachPricing';
import { conflictingFields, type EditedForm, hasChanged, rebaseForm } from '../../editedForm';
import { sendOnNewest } from '../../sendOnNewest';
import { parsedInputs, type PricingInputs, storedInputs } from './pricingInputs';

interface PricingState extends EditedForm<PricingInputs> {
  /** A coach without a price can publish the suggested one without editing it. */
  hasPrice: boolean;
  effectiveAt: string | null;
  saving: boolean;
}

/** The outcome of a save, named after its text in the catalog. */
export type SaveOutcome = 'pricingSaved' | 'policyChangedPreserved' | 'pricingSaveFailed';

export const isEdited = ({ shown, saved }: PricingState) => hasChanged(shown, saved);
/**
 * Unlike isEdited, this is also true for an untouched form if the coach has no price yet.
 */
export const canSave = (state: PricingState) => !state.hasPrice || isEdited(state);

/**
 * An empty list of resorts locks as well, since one resort with a country code is needed.
 */
export const isLocked = ({ resorts }: PricingBootstrap) =>
  !resorts.some((item) => item.resorts?.country_code);

const NO_INPUTS: PricingInputs = {
  privatePrice: '',
  groupEnabled: false,
  groupPrice: '',
  minGroupSize: '2',
  maxGroupSize: '4',
};

/** The state of one pricing editor, with its loading and saving. */
export function createPricingEditor() {
  // Both forms start as the same object and hasPrice as true, so there is nothing to save before
  // the first load.
  const state = new ObservableState<PricingState>({
    shown: NO_INPUTS,
    saved: NO_INPUTS,
    hasPrice: true,
    effectiveAt: null,
    saving: false,
  });
  // Runs for a loaded record, including one that checkNewest loads in the middle of a save.
  const loader = new RecordLoader<PricingBootstrap>((bootstrap) => {
    // Undefined for a coach without prices; storedInputs then falls back to the baseline of the
    // policy.
    const [price] = bootstrap.current;
    state.change({
      ...rebaseForm(state.read(), storedInputs(bootstrap)),
      hasPrice: price !== undefined,
      effectiveAt: price?.effective_at ?? null,
    });
  });
  const load = () => loader.refresh(fetchPricing);

  // Tells how the newest record relates to the form: it couldn't be loaded, it already holds
  // everything, it clashes with an edit, or the form can still be sent.
  async function checkNewest() {
    // Must be read before loading, because the load rebases the state and the form as it was sent
    // would be gone.
    const sent = state.read();
    await load();
    const { data, error } = loader.state.read();
    if (!data || error) return 'unknown';
    // Nothing is left to save after the rebase, for instance when an earlier request got through
    // but its answer was lost.
    if (!canSave(state.read())) return 'saved';
    // Comparing with an empty object asks whether there is any conflicting field at all.
    return hasChanged(conflictingFields(sent, storedInputs(data)), {}) ? 'conflict' : 'open';
  }

  // Reads the form and the version anew on each call, so that sending again after a reload uses
  // the newest version.
  function send() {
    const { shown } = state.read();
    state.change({ sent: shown });
    const expectedVersion = loader.state.read().data?.version ?? 0;
    return savePricing({ ...parsedInputs(shown), expectedVersion });
  }

  async function save(report: (outcome: SaveOutcome) => void): Promise<void> {
    // Without a loaded record there is no version to build on. The flag is set before the first
    // await, so a second tap already finds it.
    if (!loader.state.read().data || state.read().saving) return;
    state.change({ saving: true });
    const result = await sendOnNewest(send, checkNewest);
    state.change({ saving: false });
    if (result.ok) {
      // The form can stand for the saved values because input was ignored during the request, and
      // no await separates this from the end of the save.
      state.change({ ...result.data, saved: state.read().shown, hasPrice: true });
      report('pricingSaved');
    } else {
      // For these two errors the outcome says that the policy has changed and the input is kept;
      // others count as a plain failure. The form itself is left alone in both cases.
      const isPreserved = [VERSION_CONFLICT, 'PRICE_OUT_OF_RANGE'].includes(result.error);
      report(isPreserved ? 'policyChangedPreserved' : 'pricingSaveFailed');
    }
  }

  /** Ignores input during a save, because it would be overwritten after being reported as saved. */
  function change(changes: Partial<PricingInputs>): void {
    const { shown, saving } = state.read();
    if (!saving) state.change({ shown: { ...shown, ...changes } });
  }

  return {
    state,
    record: loader.state,
    load,
    retry: () => loader.retry(fetchPricing),
    save,
    change,
  };
}
