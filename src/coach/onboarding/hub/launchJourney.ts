import { clamp } from '@/domain/clamp';
import type { MessageKey } from '@/i18n/catalogs/messageCatalog';
import { keyFor } from '@/i18n/codeTexts';

import { isReady, type LaunchBootstrap, type LaunchReadinessItem } from '../../launchBootstrap';

/** The page where a task can be completed. */
type TaskPage = 'openProfile' | 'openPricing' | 'openAvailability' | 'openOnboarding';

const TASK_ORDER = ['profile', 'pricing', 'availability', 'approval'];

/**
 * Lists the setup tasks. The profile and the resorts are one task, because both are edited in the
 * studio. Tasks from a newer server are left out, because this version has no text or page for
 * them.
 */
export function launchTasks(bootstrap: LaunchBootstrap): LaunchReadinessItem[] {
  const hasResort = isReady(bootstrap, 'resort');
  return (bootstrap.readiness?.items ?? [])
    .filter(({ key }) => TASK_ORDER.includes(key))
    .map(({ key, complete }) => ({ key, complete: complete && (key !== 'profile' || hasResort) }))
    .sort((one, other) => TASK_ORDER.indexOf(one.key) - TASK_ORDER.indexOf(other.key));
}

export function taskPage(key: string | undefined): TaskPage {
  if (key === 'pricing') return 'openPricing';
  if (key === 'availability') return 'openAvailability';
  return key === 'approval' ? 'openOnboarding' : 'openProfile';
}

/** The application, the profile and the prices count equally. Available times do not count. */
export function journeyPercent(bootstrap: LaunchBootstrap): number {
  const done = (key: Parameters<typeof isReady>[1]) => Number(isReady(bootstrap, key));
  const drafted = clamp(bootstrap.draftSummary.percent, 0, 100) / 100;
  const parts = (done('approval') || drafted) + (done('profile') + done('resort')) / 2;
  return Math.round(((parts + done('pricing')) / 3) * 100);
}

/** Returns the next action for the coach, if there is one. */
export function nextStep(
  bootstrap: LaunchBootstrap,
): { label: MessageKey; page: TaskPage } | undefined {
  const { gate, draftSummary, featureFlags } = bootstrap;
  if (gate === 'wizard' || gate === 'rejected') {
    if (!featureFlags.onboarding) return undefined;
    const page = 'openOnboarding';
    if (gate === 'rejected') return { label: 'coachLaunch.fixApplication', page };
    return draftSummary.percent > 0
      ? { label: 'coachLaunch.continueApplication', page }
      : { label: 'coachLaunch.startApplication', page };
  }
  if (gate !== 'pending' && gate !== 'approved') return undefined;
  // During the review, the coach cannot do anything about the approval.
  const task = launchTasks(bootstrap).find(
    ({ key, complete }) => !complete && (gate === 'approved' || key !== 'approval'),
  );
  if (task) {
    return { label: keyFor('coachLaunch.readinessAction.', task.key), page: taskPage(task.key) };
  }
  return gate === 'approved'
    ? { label: 'coachLaunch.completeSetup', page: 'openProfile' }
    : undefined;
}
