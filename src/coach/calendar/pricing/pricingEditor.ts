import { heldState } from '@/runtime/heldState';

import { VERSION_CONFLICT } from '../../coachApi';
import { fetchPricing, type PricingBootstrap, savePricing } from '../../coachPricing';
import { parsedInputs, type PricingInputs, pricingSignature, storedInputs } from './pricingInputs';

interface PricingState {
  /** The last one that a load accepted. */
  bootstrap: PricingBootstrap | undefined;
  inputs: PricingInputs;
  /** None while the coach has no price: the offered one can then be published as it is. */
  savedSignature: string | undefined;
  effectiveAt: string | null;
  /** Only while there is nothing to show yet. */
  loading: boolean;
  locked: boolean;
  saving: boolean;
}

/** What the editor has to say, by its text's name. */
export type PricingNews =
  'pricingLoadFailed' | 'pricingSaved' | 'policyChangedPreserved' | 'pricingSaveFailed';

export function isDirty({ bootstrap, inputs, savedSignature }: PricingState): boolean {
  return bootstrap !== undefined && pricingSignature(inputs) !== savedSignature;
}

/** What one pricing editor holds, loads and saves. */
export function createPricingEditor() {
  const state = heldState<PricingState>({
    bootstrap: undefined,
    inputs: {
      privatePrice: '',
      groupEnabled: false,
      groupPrice: '',
      minGroupSize: '2',
      maxGroupSize: '4',
    },
    savedSignature: undefined,
    effectiveAt: null,
    loading: true,
    locked: false,
    saving: false,
  });

  async function loadPricingEditor(tell: (news: PricingNews) => void, keepInputs = false) {
    const before = state.read();
    state.change({ loading: !before.bootstrap });
    const result = await fetchPricing();
    if (!result.ok) {
      state.change({ loading: false });
      if (state.read().bootstrap) tell('pricingLoadFailed');
      return;
    }
    const bootstrap = result.data;
    if (!bootstrap.resorts.some(({ resorts }) => resorts?.country_code)) {
      state.change({ loading: false, locked: true });
      return;
    }
    const stored = storedInputs(bootstrap);
    const { inputs } = state.read();
    state.change({
      bootstrap,
      // What was changed while the load ran is newer than its answer.
      inputs: keepInputs || inputs !== before.inputs ? inputs : stored,
      savedSignature: bootstrap.current.length > 0 ? pricingSignature(stored) : undefined,
      effectiveAt: bootstrap.current[0]?.effective_at ?? null,
      loading: false,
      locked: false,
    });
  }

  async function save(tell: (news: PricingNews) => void): Promise<void> {
    const { bootstrap, inputs, saving } = state.read();
    if (!bootstrap || saving) return;
    state.change({ saving: true });
    const result = await savePricing({
      ...parsedInputs(inputs),
      expectedVersion: bootstrap.version,
    });
    state.change({ saving: false });
    if (result.ok) {
      state.change({ ...result.data, savedSignature: pricingSignature(inputs) });
      tell('pricingSaved');
      void loadPricingEditor(tell);
    } else if ([VERSION_CONFLICT, 'PRICE_OUT_OF_RANGE'].includes(result.error)) {
      await loadPricingEditor(tell, true);
      tell('policyChangedPreserved');
    } else {
      tell('pricingSaveFailed');
    }
  }

  /** Takes nothing while a save runs: it would be called saved and then be overwritten. */
  function change(changes: Partial<PricingInputs>): void {
    const { inputs, saving } = state.read();
    if (!saving) state.change({ inputs: { ...inputs, ...changes } });
  }

  return { state, loadPricingEditor, save, change };
}
