import { randomUuid } from '@/platform/randomUuid';
import { ObservableState } from '@/runtime/ObservableState';
import { trackMobileEvent } from '@/runtime/telemetry/trackMobileEvent';

import { fetchLaunchBootstrap } from '../../launchBootstrap';
import { sendOnNewest } from '../../sendOnNewest';
import type { CertificateQueue } from '../certificates/certificateQueue';
import type { UiServices } from '../useUiServices';
import { submitCoachOnboarding } from './applicationService';
import { submitFailureText } from './applicationTexts';
import { certificateIds, type DraftSection, hasAcceptedAll } from './coachDraft';
import {
  firstCoachIdentityError,
  type IdentityField,
  normalizeCoachIdentity,
  validateCoachIdentity,
} from './coachIdentity';
import type { VersionedDraft } from './versionedDraft';

export const LAST_STEP = 3;
/**
 * When the form returns to the first step, its fields need this long to be laid out before
 * scrolling.
 */
const LAYOUT_MS = 80;

interface StepsState {
  step: number;
  /** True while a save or the submission is running. */
  busy: boolean;
  /**
   * The identity fields that show their errors: those that the user left or changed, or all of
   * them.
   */
  checked: readonly IdentityField[] | 'all';
  /** The field that the form should scroll to. */
  reveal: { field: IdentityField; afterMs: number } | undefined;
  done: boolean;
}

interface StepsDeps {
  ui: UiServices;
  draft: VersionedDraft;
  queue: CertificateQueue;
  onRefused: (code: string) => void;
  onSubmitted: () => Promise<void>;
}

/** Moves through the three steps. Each step is validated and saved before the next one opens. */
export function applicationSteps({ ui, draft, queue, onRefused, onSubmitted }: StepsDeps) {
  const state = new ObservableState<StepsState>({
    step: 1,
    busy: false,
    checked: [],
    reveal: undefined,
    done: false,
  });
  const shown = () => draft.state.read().draft;

  function goTo(step: number) {
    state.change({ step });
    trackMobileEvent('coach_onboarding_step_view', { step });
  }

  function passesIdentity(afterMs: number): boolean {
    const field = firstCoachIdentityError(validateCoachIdentity(shown().identity));
    if (field) state.change({ step: 1, checked: 'all', reveal: { field, afterMs } });
    else draft.edit('identity', normalizeCoachIdentity(shown().identity));
    return !field;
  }

  function passesQualifications(): boolean {
    const { sportType, levelApplied } = shown().qualifications;
    const isFilledIn = sportType && levelApplied && certificateIds(shown()).length > 0;
    if (isFilledIn && queue.all().every(({ status }) => status === 'uploaded')) return true;
    state.change({ step: 2 });
    const gap = isFilledIn ? 'resolveCertificateUploads' : 'completeQualificationStep';
    ui.show(ui.t(`coachLaunch.${gap}`), 'error');
    return false;
  }

  async function saved(section: DraftSection, resumeAtStep: number): Promise<boolean> {
    const result = await draft.save(section, resumeAtStep);
    if (!result.ok) onRefused(result.error);
    else trackMobileEvent('coach_onboarding_draft_save', { step: state.read().step, section });
    return result.ok;
  }

  async function whileBusy(work: () => Promise<void>) {
    if (state.read().busy || state.read().done) return;
    state.change({ busy: true });
    try {
      await work();
    } finally {
      state.change({ busy: false });
    }
  }

  const next = () =>
    whileBusy(async () => {
      const { step } = state.read();
      if (!(step === 1 ? passesIdentity(0) : passesQualifications())) return;
      if (!(await saved(step === 1 ? 'identity' : 'qualifications', step + 1))) return;
      state.change({ checked: [] });
      goTo(step + 1);
    });

  const submit = (resubmit: boolean) =>
    whileBusy(async () => {
      if (!passesIdentity(LAYOUT_MS) || !passesQualifications()) return;
      if (!hasAcceptedAll(shown())) {
        return ui.show(ui.t('coachLaunch.completeAgreementStep'), 'error');
      }
      // The server submits its stored copy, which does not include edits made after going back a
      // step.
      for (const section of ['identity', 'qualifications', 'profile'] as const) {
        const isDue = section === 'profile' || draft.isUnsaved(section);
        if (isDue && !(await saved(section, LAST_STEP))) return;
      }
      const acknowledged = { terms: true, privacy: true, risk: true };
      const key = randomUuid();
      const result = await sendOnNewest(
        () => submitCoachOnboarding(key, resubmit, ui.locale(), acknowledged),
        async () => ((await fetchLaunchBootstrap()).ok ? 'open' : 'unknown'),
      );
      if (!result.ok) return ui.show(ui.t(submitFailureText(result.error)), 'error');
      await onSubmitted();
      trackMobileEvent('coach_onboarding_submit', { resubmit });
      ui.show(ui.t('coachLaunch.submitted'), 'success');
      state.change({ done: true });
    });

  function touch(field: IdentityField) {
    const { checked } = state.read();
    if (checked !== 'all' && !checked.includes(field)) {
      state.change({ checked: [...checked, field] });
    }
  }

  return { state, goTo, next, submit, touch };
}
