import { clamp } from '@/domain/clamp';
import { RecordLoader } from '@/runtime/RecordLoader';
import { trackMobileEvent } from '@/runtime/telemetry/trackMobileEvent';

import { VERSION_CONFLICT } from '../../callCoachApi';
import { coachFailureText } from '../../coachFailureText';
import { fetchLaunchBootstrap, type LaunchBootstrap } from '../../launchBootstrap';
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
  newestLocalCoachDraft,
  saveLocalCoachDraft,
} from './localCoachDraft';
import { VersionedDraft } from './VersionedDraft';

interface ApplicationRecord {
  bootstrap: LaunchBootstrap;
  snapshot: CoachDraftSnapshot;
  /** The draft that an earlier visit stored on the device. */
  local: LocalCoachDraft | null;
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
  private isOpen = false;
  private phase: 'loading' | 'editing' | 'submitted' = 'loading';
  /**
   * The latest draft that this form stored on the device. Another copy of the form may have stored
   * a newer one.
   */
  private lastStored: LocalCoachDraft | undefined;

  constructor(private readonly ui: UiServices) {
    const { draft, onRefused, onSubmitted } = this;
    const maxBytes = () => this.record.read().data?.bootstrap.limits.uploads.certificate.maxBytes;
    this.queue = new CertificateQueue(ui, maxBytes, (assetId) => draft.addCertificate(assetId));
    this.certificates = new CertificateActions(ui, this.queue, draft, onRefused);
    this.steps = new ApplicationSteps(ui, draft, this.queue, onRefused, onSubmitted);
  }

  /** Called when the page is shown. Returns a function for when another page is. */
  open(): () => void {
    this.isOpen = true;
    this.catchUp();
    return () => {
      this.isOpen = false;
    };
  }

  /** Starts storing every change on the device. Returns a function that ends the visit. */
  start(): () => void {
    const subscriptions = [
      this.draft.state.subscribe(this.storeLocally),
      this.queue.state.subscribe(this.storeLocally),
    ];
    return () => {
      this.queue.interrupt();
      subscriptions.forEach((unsubscribe) => unsubscribe());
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
    // Uploads go on while another page is shown, but another copy of the form may be in use there.
    const isNewest = this.isOpen || newestLocalCoachDraft() === this.lastStored;
    if (!isNewest || this.phase !== 'editing') return;
    this.lastStored = { ...this.draft.state.read(), pendingUploads: this.queue.all() };
    void saveLocalCoachDraft(this.lastStored);
  };

  /** Continues from the changes that another copy of this form has made in the meantime. */
  private catchUp(): void {
    const newest = newestLocalCoachDraft();
    if (this.phase !== 'editing' || newest === this.lastStored) return;
    if (newest?.coachUserId === this.draft.state.read().coachUserId) {
      const { pendingUploads, ...copies } = newest;
      this.draft.state.change(copies);
      this.queue.restore(pendingUploads, certificateIds(copies.draft));
    } else {
      this.phase = 'loading';
    }
  }

  private readonly onRefused = (code: string): void => {
    if (code !== VERSION_CONFLICT) this.ui.show(coachFailureText(this.ui.t, code), 'error');
    else if (this.isOpen) void this.resolveConflict();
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
