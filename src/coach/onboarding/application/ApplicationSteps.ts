import { randomUuid } from '@/platform/randomUuid';
import { ObservableState } from '@/runtime/ObservableState';
import { trackMobileEvent } from '@/runtime/telemetry/trackMobileEvent';

import { fetchLaunchBootstrap } from '../../launchBootstrapApi';
import { sendOnNewest } from '../../sendOnNewest';
import type { CertificateQueue } from '../certificates/CertificateQueue';
import type { UiServices } from '../useUiServices';
import { submitCoachOnboarding } from './applicationApi';
import { submitFailureText } from './applicationTexts';
import { certificateIds, type CoachDraft, type DraftSection, hasAcceptedAll } from './coachDraft';
import {
  firstCoachIdentityError,
  type IdentityField,
  normalizeCoachIdentity,
  validateCoachIdentity,
} from './coachIdentity';
import type { VersionedDraft } from './VersionedDraft';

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

/** Moves through the three steps. Each step is validated and saved before the next one opens. */
export class ApplicationSteps {
  readonly state = new ObservableState<StepsState>({
    step: 1,
    busy: false,
    checked: [],
    reveal: undefined,
    done: false,
  });

  constructor(
    private readonly ui: UiServices,
    private readonly draft: VersionedDraft,
    private readonly queue: CertificateQueue,
    private readonly onRefused: (code: string) => void,
    private readonly onSubmitted: () => Promise<void>,
  ) {}

  goTo(step: number): void {
    this.state.change({ step });
    trackMobileEvent('coach_onboarding_step_view', { step });
  }

  touch(field: IdentityField): void {
    const { checked } = this.state.read();
    if (checked !== 'all' && !checked.includes(field)) {
      this.state.change({ checked: [...checked, field] });
    }
  }

  next(): Promise<void> {
    return this.whileBusy(async () => {
      const { step } = this.state.read();
      if (!(step === 1 ? this.passesIdentity(0) : this.passesQualifications())) return;
      if (!(await this.save(step === 1 ? 'identity' : 'qualifications', step + 1))) return;
      this.state.change({ checked: [] });
      this.goTo(step + 1);
    });
  }

  submit(resubmit: boolean): Promise<void> {
    const { t, show, locale } = this.ui;
    return this.whileBusy(async () => {
      if (!this.passesIdentity(LAYOUT_MS) || !this.passesQualifications()) return;
      if (!hasAcceptedAll(this.shown())) {
        return show(t('coachLaunch.completeAgreementStep'), 'error');
      }
      // The server submits its stored copy, which does not include edits made after going back a
      // step.
      for (const section of ['identity', 'qualifications', 'profile'] as const) {
        const isDue = section === 'profile' || this.draft.isUnsaved(section);
        if (isDue && !(await this.save(section, LAST_STEP))) return;
      }
      const acknowledged = { terms: true, privacy: true, risk: true };
      const key = randomUuid();
      const result = await sendOnNewest(
        () => submitCoachOnboarding(key, resubmit, locale(), acknowledged),
        async () => ((await fetchLaunchBootstrap()).ok ? 'open' : 'unknown'),
      );
      if (!result.ok) return show(t(submitFailureText(result.error)), 'error');
      await this.onSubmitted();
      trackMobileEvent('coach_onboarding_submit', { resubmit });
      show(t('coachLaunch.submitted'), 'success');
      this.state.change({ done: true });
    });
  }

  private async whileBusy(work: () => Promise<void>): Promise<void> {
    if (this.state.read().busy || this.state.read().done) return;
    this.state.change({ busy: true });
    try {
      await work();
    } finally {
      this.state.change({ busy: false });
    }
  }

  private passesIdentity(afterMs: number): boolean {
    const { identity } = this.shown();
    const field = firstCoachIdentityError(validateCoachIdentity(identity));
    if (field) this.state.change({ step: 1, checked: 'all', reveal: { field, afterMs } });
    else this.draft.edit('identity', normalizeCoachIdentity(identity));
    return !field;
  }

  private passesQualifications(): boolean {
    const { sportType, levelApplied } = this.shown().qualifications;
    const isFilledIn = sportType && levelApplied && certificateIds(this.shown()).length > 0;
    if (isFilledIn && this.queue.all().every(({ status }) => status === 'uploaded')) return true;
    this.state.change({ step: 2 });
    const gap = isFilledIn ? 'resolveCertificateUploads' : 'completeQualificationStep';
    this.ui.show(this.ui.t(`coachLaunch.${gap}`), 'error');
    return false;
  }

  /** Returns whether the server has saved the section. */
  private async save(section: DraftSection, resumeAtStep: number): Promise<boolean> {
    const result = await this.draft.save(section, resumeAtStep);
    if (!result.ok) this.onRefused(result.error);
    else trackMobileEvent('coach_onboarding_draft_save', { step: this.state.read().step, section });
    return result.ok;
  }

  private shown(): CoachDraft {
    return this.draft.state.read().draft;
  }
}
