/*
 * Keeps the inputs of the price form and moves them between the server and the screen. A load
 * passes the newest prices to applyLoaded, which fits them under the edits. A save sends the shown
 * inputs with the version from the loaded record, and checkNewest decides how things stand after a
 * reload. The saving flag blocks input and further saves until the outcome is known.
 */
import { ObservableState } from '@/runtime/ObservableState';
import { RecordLoader } from '@/runtime/RecordLoader';

import { VERSION_CONFLICT } from '../../callCoachApi';
import { fetchPricing, type PricingBootstrap, savePricing } from '../../coachPricingApi';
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
export const canSave = (state: PricingState) => !state.hasPrice || isEdited(state);

/**
 * One resort with a country code is enough to unlock, and an empty list is locked.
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
export class PricingEditor {
  /**
   * Before the first load, shown equals saved and hasPrice is true, so canSave is false.
   */
  readonly state = new ObservableState<PricingState>({
    shown: NO_INPUTS,
    saved: NO_INPUTS,
    hasPrice: true,
    effectiveAt: null,
    saving: false,
  });
  /**
   * Must stand before record, because fields are set in order and record reads the loader.
   */
  private readonly loader = new RecordLoader<PricingBootstrap>((newest) =>
    this.applyLoaded(newest),
  );
  readonly record = this.loader.state;

  readonly load = (): Promise<void> => this.loader.refresh(fetchPricing);

  retry(): Promise<void> {
    return this.loader.retry(fetchPricing);
  }

  /** Ignores input during a save, because it would be overwritten after being reported as saved. */
  readonly change = (changes: Partial<PricingInputs>): void => {
    const { shown, saving } = this.state.read();
    if (!saving) this.state.change({ shown: { ...shown, ...changes } });
  };

  async save(report: (outcome: SaveOutcome) => void): Promise<void> {
    // The version to save against comes from the loaded data, so there is nothing to send before a
    // load.
    if (!this.record.read().data || this.state.read().saving) return;
    this.state.change({ saving: true });
    const result = await sendOnNewest(this.send, this.checkNewest);
    this.state.change({ saving: false });
    if (result.ok) {
      // The shown inputs become the base against which later edits are compared.
      const saved = this.state.read().shown;
      this.state.change({ ...result.data, saved, sent: undefined, hasPrice: true });
      report('pricingSaved');
    } else {
      const isPreserved = [VERSION_CONFLICT, 'PRICE_OUT_OF_RANGE'].includes(result.error);
      report(isPreserved ? 'policyChangedPreserved' : 'pricingSaveFailed');
    }
  }

  private applyLoaded(bootstrap: PricingBootstrap): void {
    // Only the first price counts. An empty list leaves it undefined, so hasPrice becomes false.
    const [price] = bootstrap.current;
    this.state.change({
      ...rebaseForm(this.state.read(), storedInputs(bootstrap)),
      hasPrice: price !== undefined,
      effectiveAt: price?.effective_at ?? null,
    });
  }

  /**
   * Reads the state anew on each call, so a second send takes the inputs and version of the
   * reload.
   */
  private readonly send = () => {
    const { shown } = this.state.read();
    this.state.change({ sent: shown });
    const expectedVersion = this.record.read().data?.version ?? 0;
    return savePricing({ ...parsedInputs(shown), expectedVersion });
  };

  /**
   * The state is read before the load, because loading rebases it. An edit from 4000 to 6000 is a
   * conflict if the newest price is 7000, and open if only the group size changed.
   */
  private readonly checkNewest = async () => {
    const sent = this.state.read();
    await this.load();
    const { data, error } = this.record.read();
    if (!data || error) return 'unknown';
    if (!canSave(this.state.read())) return 'saved';
    return hasChanged(conflictingFields(sent, storedInputs(data)), {}) ? 'conflict' : 'open';
  };
}
