import { clamp } from '@/domain/clamp';
import { RecordLoader } from '@/runtime/RecordLoader';
import { trackMobileEvent } from '@/runtime/telemetry/trackMobileEvent';

import { VERSION_CONFLICT } from '../../coachApi';
import { coachFailureText } from '../../coachFailureText';
import { fetchLaunchBootstrap, type LaunchBootstrap } from '../../launchBootstrap';
import { certificateActions } from '../certificates/certificateActions';
import { certificateQueue } from '../certificates/certificateQueue';
import type { UiServices } from '../useUiServices';
import { type CoachDraftSnapshot, fetchCoachDraft } from './applicationService';
import { applicationSteps, LAST_STEP } from './applicationSteps';
import { certificateIds } from './coachDraft';
import {
  clearLocalCoachDraft,
  loadLocalCoachDraft,
  type LocalCoachDraft,
  newestLocalCoachDraft,
  saveLocalCoachDraft,
} from './localCoachDraft';
import { versionedDraft } from './versionedDraft';

interface ApplicationRecord {
  bootstrap: LaunchBootstrap;
  snapshot: CoachDraftSnapshot;
  /** The draft that an earlier visit stored on the device. */
  local: LocalCoachDraft | null;
}

export type CoachApplication = ReturnType<typeof coachApplication>;

/**
 * One visit to the application: the draft, its certificates and its steps. Every change is also
 * stored on the device.
 */
export function coachApplication(ui: UiServices) {
  const record = new RecordLoader<ApplicationRecord>(take);
  const draft = versionedDraft();
  const maxBytes = () => record.state.read().data?.bootstrap.limits.uploads.certificate.maxBytes;
  const queue = certificateQueue({ ui, maxBytes, onUploaded: draft.addCertificate });
  const certificates = certificateActions({ ui, maxBytes, queue, draft, onRefused });
  const steps = applicationSteps({ ui, draft, queue, onRefused, onSubmitted });
  let isOpen = false;
  let phase: 'loading' | 'editing' | 'submitted' = 'loading';
  /**
   * The latest draft that this form stored on the device. Another copy of the form may have stored
   * a newer one.
   */
  let lastStored: LocalCoachDraft | undefined;

  async function fetchApplication() {
    const [bootstrap, snapshot, local] = await Promise.all([
      fetchLaunchBootstrap(),
      fetchCoachDraft(),
      phase === 'loading' ? loadLocalCoachDraft() : null,
    ]);
    if (!bootstrap.ok) return bootstrap;
    if (!snapshot.ok) return snapshot;
    return {
      ok: true,
      data: { bootstrap: bootstrap.data, snapshot: snapshot.data, local },
    } as const;
  }

  function take(loaded: ApplicationRecord) {
    if (phase === 'loading') start(loaded);
    else draft.rebaseOnLoaded(loaded.snapshot);
  }

  function start({ bootstrap, snapshot, local }: ApplicationRecord) {
    const own = local?.coachUserId === snapshot.coachUserId ? local : undefined;
    draft.start(snapshot, own);
    if (own) queue.restore(own.pendingUploads, certificateIds(draft.state.read().draft));
    else queue.discardAll(local?.pendingUploads ?? []);
    goToStep(snapshot.currentStep ?? bootstrap.currentStep);
    phase = 'editing';
    trackMobileEvent('coach_onboarding_start', { restored: snapshot.draftVersion !== 0 });
    storeLocally();
    queue.resumeWaiting();
    void certificates.takeInterruptedPick();
  }

  const goToStep = (step: number) => steps.goTo(clamp(Math.round(step), 1, LAST_STEP));

  function storeLocally() {
    if (!isOpen || phase !== 'editing') return;
    lastStored = { ...draft.state.read(), pendingUploads: queue.all() };
    void saveLocalCoachDraft(lastStored);
  }

  /** Continues from the changes that another copy of this form has made in the meantime. */
  function catchUp() {
    const newest = newestLocalCoachDraft();
    if (phase !== 'editing' || newest === lastStored) return;
    if (newest?.coachUserId === draft.state.read().coachUserId) {
      const { pendingUploads, ...copies } = newest;
      draft.state.change(copies);
      queue.restore(pendingUploads, certificateIds(copies.draft));
    } else {
      phase = 'loading';
    }
  }

  function load() {
    queue.resumeWaiting();
    return record.refresh(fetchApplication);
  }

  function onRefused(code: string) {
    if (code !== VERSION_CONFLICT) ui.show(coachFailureText(ui.t, code), 'error');
    else if (isOpen) void resolveConflict();
  }

  async function resolveConflict() {
    const choice = await ui.ask({
      title: ui.t('coachLaunch.conflictTitle'),
      message: ui.t('coachLaunch.conflictBody'),
      actions: [
        { label: ui.t('coachLaunch.useServer'), value: 'server' },
        { label: ui.t('coachLaunch.reviewMine'), value: 'mine' },
      ],
    });
    if (choice !== 'server' && choice !== 'mine') return;
    const result = await draft.resolveConflict(choice);
    if (!result.ok) onRefused(result.error);
    else if (choice === 'server') goToStep(result.data.currentStep ?? steps.state.read().step);
  }

  async function onSubmitted() {
    phase = 'submitted';
    const cleared = clearLocalCoachDraft();
    queue.discardAll(queue.all());
    await cleared;
  }

  /**
   * Starts storing every change on the device. Returns a function that stops it, for when the page
   * is left.
   */
  function open() {
    isOpen = true;
    catchUp();
    const subscriptions = [
      draft.state.subscribe(storeLocally),
      queue.state.subscribe(storeLocally),
    ];
    return () => {
      queue.interrupt();
      isOpen = false;
      subscriptions.forEach((unsubscribe) => unsubscribe());
    };
  }

  const retry = () => record.retry(fetchApplication);
  return { record: record.state, draft, queue, certificates, steps, open, load, retry };
}
