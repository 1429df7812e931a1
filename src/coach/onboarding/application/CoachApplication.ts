import { clamp } from '@/domain/clamp';
import { signedInUserSignal } from '@/runtime/network/requestOwnership';
import { RecordLoader } from '@/runtime/RecordLoader';
import { trackMobileEvent } from '@/runtime/telemetry/trackMobileEvent';

import { VERSION_CONFLICT } from '../../callCoachApi';
import { coachFailureText } from '../../coachFailureText';
import { fetchLaunchBootstrap, type LaunchBootstrap } from '../../launchBootstrapApi';
import { CertificateActions } from '../certificates/CertificateActions';
import { CertificateQueue } from '../certificates/CertificateQueue';
import type { UiServices } from '../useUiServices';
import { type CoachDraftSnapshot, fetchCoachDraft } from './applicationApi';
import { ApplicationSteps, LAST_STEP } from './ApplicationSteps';
import { certificateIds } from './coachDraft';
import {
  clearLocalCoachDraft,
  loadLocalCoachDraft,
  type LocalCoachDraft,
  saveLocalCoachDraft,
} from './localCoachDraft';
import { VersionedDraft } from './VersionedDraft';

interface ApplicationRecord {
  bootstrap: LaunchBootstrap;
  snapshot: CoachDraftSnapshot;
  /** The draft that an earlier visit stored on the device. */
  local: LocalCoachDraft | null;
}

/** The application that is open, or that still has something to send after its page has closed. */
let current: CoachApplication | undefined;

/** Two tabs can show the form at once, so both get the same one. */
export function currentApplication(ui: UiServices): CoachApplication {
  return (current ??= new CoachApplication(ui));
}

/**
 * One visit to the application: the draft, its certificates and its steps. Every change is also
 * stored on the device.
 */
export class CoachApplication {
  readonly draft = new VersionedDraft();
  readonly queue: CertificateQueue;
  readonly certificates: CertificateActions;
  readonly steps: ApplicationSteps;
  private readonly loader = new RecordLoader<ApplicationRecord>((loaded) =>
    this.applyLoaded(loaded),
  );
  readonly record = this.loader.state;
  private phase: 'loading' | 'editing' | 'submitted' = 'loading';
  private openPages = 0;
  private pagesInFront = 0;
  private readonly userSignal = signedInUserSignal();

  constructor(private readonly ui: UiServices) {
    const { draft, onRefused, onSubmitted } = this;
    const maxBytes = () => this.record.read().data?.bootstrap.limits.uploads.certificate.maxBytes;
    this.queue = new CertificateQueue(ui, maxBytes, (assetId) => draft.addCertificate(assetId));
    this.certificates = new CertificateActions(ui, this.queue, draft, onRefused);
    this.steps = new ApplicationSteps(ui, draft, this.queue, onRefused, onSubmitted);
    for (const { state } of [draft, this.queue]) state.subscribe(this.storeLocally);
    for (const { state } of [this.queue, this.steps]) state.subscribe(this.endIfFinished);
    this.userSignal.addEventListener('abort', this.end);
  }

  /** Called when a page with the form opens. Returns a function for when it closes. */
  open(): () => void {
    current = this;
    this.openPages += 1;
    return () => {
      this.openPages -= 1;
      this.endIfFinished();
    };
  }

  /** Called when a page with the form comes to the front. Returns a function for when it leaves. */
  enter(): () => void {
    this.pagesInFront += 1;
    return () => {
      this.pagesInFront -= 1;
    };
  }

  readonly load = (): Promise<void> => {
    this.queue.resumeWaiting();
    return this.loader.refresh(this.fetchApplication);
  };

  retry(): Promise<void> {
    return this.loader.retry(this.fetchApplication);
  }

  private readonly fetchApplication = async () => {
    const [bootstrap, snapshot, local] = await Promise.all([
      fetchLaunchBootstrap(),
      fetchCoachDraft(),
      this.phase === 'loading' ? loadLocalCoachDraft() : null,
    ]);
    if (!bootstrap.ok) return bootstrap;
    if (!snapshot.ok) return snapshot;
    return {
      ok: true,
      data: { bootstrap: bootstrap.data, snapshot: snapshot.data, local },
    } as const;
  };

  private applyLoaded(loaded: ApplicationRecord): void {
    if (this.phase === 'loading') this.begin(loaded);
    else this.draft.rebaseOnLoaded(loaded.snapshot);
  }

  private begin({ bootstrap, snapshot, local }: ApplicationRecord): void {
    const own = local?.coachUserId === snapshot.coachUserId ? local : undefined;
    this.draft.start(snapshot, own);
    if (own) this.queue.restore(own.pendingUploads, certificateIds(this.draft.state.read().draft));
    else this.queue.discardAll(local?.pendingUploads ?? []);
    this.goToStep(snapshot.currentStep ?? bootstrap.currentStep);
    this.phase = 'editing';
    trackMobileEvent('coach_onboarding_start', { restored: snapshot.draftVersion !== 0 });
    this.storeLocally();
    this.queue.resumeWaiting();
  }

  private goToStep(step: number): void {
    this.steps.goTo(clamp(Math.round(step), 1, LAST_STEP));
  }

  private readonly storeLocally = (): void => {
    if (current !== this || this.phase !== 'editing') return;
    void saveLocalCoachDraft({ ...this.draft.state.read(), pendingUploads: this.queue.all() });
  };

  private readonly endIfFinished = (): void => {
    const isSending = this.queue.isUploading() || this.steps.state.read().busy;
    if (this.openPages === 0 && !isSending) this.end();
  };

  private readonly end = (): void => {
    if (current === this) current = undefined;
    this.userSignal.removeEventListener('abort', this.end);
    this.queue.interrupt();
  };

  private readonly onRefused = (code: string): void => {
    if (code !== VERSION_CONFLICT) this.ui.show(coachFailureText(this.ui.t, code), 'error');
    else if (this.pagesInFront > 0) void this.resolveConflict();
  };

  private async resolveConflict(): Promise<void> {
    const { t, ask } = this.ui;
    const choice = await ask({
      title: t('coachLaunch.conflictTitle'),
      message: t('coachLaunch.conflictBody'),
      actions: [
        { label: t('coachLaunch.useServer'), value: 'server' },
        { label: t('coachLaunch.reviewMine'), value: 'mine' },
      ],
    });
    if (choice !== 'server' && choice !== 'mine') return;
    const result = await this.draft.resolveConflict(choice);
    if (!result.ok) this.onRefused(result.error);
    else if (choice === 'server') {
      this.goToStep(result.data.currentStep ?? this.steps.state.read().step);
    }
  }

  private readonly onSubmitted = async (): Promise<void> => {
    this.phase = 'submitted';
    const cleared = clearLocalCoachDraft();
    this.queue.discardAll(this.queue.all());
    await cleared;
  };
}
