import { clamp } from '@/domain/clamp';
import { heldState } from '@/runtime/heldState';
import { trackMobileEvent } from '@/runtime/telemetry/trackMobileEvent';

import { VERSION_CONFLICT } from '../../coachApi';
import { coachFailureText } from '../../coachFailureText';
import { fetchLaunchBootstrap, type LaunchBootstrap } from '../../launchBootstrap';
import { certificateActions } from '../certificates/certificateActions';
import { certificateQueue } from '../certificates/certificateQueue';
import type { Voice } from '../useVoice';
import { fetchCoachDraft } from './applicationService';
import { applicationSteps, LAST_STEP } from './applicationSteps';
import { certificateIds } from './coachDraft';
import { clearLocalCoachDraft, loadLocalCoachDraft, saveLocalCoachDraft } from './localCoachDraft';
import { versionedDraft } from './versionedDraft';

interface ApplicationState {
  phase: 'loading' | 'failed' | 'editing' | 'submitted';
  bootstrap: LaunchBootstrap | undefined;
}

export type CoachApplication = ReturnType<typeof coachApplication>;

/** One visit to the application: its draft, its certificates and its steps, loaded and mirrored. */
export function coachApplication(voice: Voice) {
  const state = heldState<ApplicationState>({ phase: 'loading', bootstrap: undefined });
  const draft = versionedDraft();
  const maxBytes = () => state.read().bootstrap?.limits.uploads.certificate.maxBytes;
  const queue = certificateQueue({ voice, maxBytes, onUploaded: draft.addCertificate });
  const certificates = certificateActions({ voice, maxBytes, queue, draft, onRefused });
  const steps = applicationSteps({ voice, draft, queue, onRefused, onSubmitted });
  let isOpen = false;
  let newestLoad = 0;

  async function load() {
    const thisLoad = ++newestLoad;
    state.change({ phase: 'loading' });
    const [bootstrap, snapshot, local] = await Promise.all([
      fetchLaunchBootstrap(),
      fetchCoachDraft(),
      loadLocalCoachDraft(),
    ]);
    if (!isOpen || thisLoad !== newestLoad) return;
    if (!bootstrap.ok || !snapshot.ok) return state.change({ phase: 'failed' });

    const { coachUserId, draftVersion, currentStep } = snapshot.data;
    const matches = local?.coachUserId === coachUserId && local.draftVersion === draftVersion;
    draft.start(snapshot.data, matches ? local.draft : undefined);
    if (matches) queue.restore(local.pendingUploads, certificateIds(draft.state.read().draft));
    else queue.giveUp(local?.pendingUploads ?? []);
    steps.goTo(clamp(Math.round(currentStep ?? bootstrap.data.currentStep), 1, LAST_STEP));
    state.change({ phase: 'editing', bootstrap: bootstrap.data });
    trackMobileEvent('coach_onboarding_start', { restored: draftVersion !== 0 });
    mirror();
    queue.resumeWaiting();
    await certificates.takeInterruptedPick();
  }

  function mirror() {
    const shown = draft.state.read();
    if (state.read().phase !== 'editing' || !shown.coachUserId) return;
    void saveLocalCoachDraft({ ...shown, pendingUploads: queue.all() });
  }

  function onRefused(code: string) {
    if (code !== VERSION_CONFLICT) voice.show(coachFailureText(voice.t, code), 'error');
    else if (isOpen) void resolveConflict();
  }

  async function resolveConflict() {
    const choice = await voice.ask({
      title: voice.t('coachLaunch.conflictTitle'),
      message: voice.t('coachLaunch.conflictBody'),
      actions: [
        { label: voice.t('coachLaunch.useServer'), value: 'server' },
        { label: voice.t('coachLaunch.reviewMine'), value: 'mine' },
      ],
    });
    // The mirror still names the old version, so that the load passes over it.
    if (choice === 'server') await load();
    if (choice === 'mine') await draft.adoptServerVersion();
  }

  async function onSubmitted() {
    const cleared = clearLocalCoachDraft();
    state.change({ phase: 'submitted' });
    queue.giveUp(queue.all());
    await cleared;
  }

  /** Loads, and mirrors every change until the function that it gives is called. */
  function open() {
    isOpen = true;
    const subscriptions = [draft.state.subscribe(mirror), queue.state.subscribe(mirror)];
    void load();
    return () => {
      isOpen = false;
      queue.interrupt();
      subscriptions.forEach((unsubscribe) => unsubscribe());
    };
  }

  return { state, draft, queue, certificates, steps, open, load };
}
