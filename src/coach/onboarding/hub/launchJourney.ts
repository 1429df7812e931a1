import { clamp } from '@/domain/clamp';
import type { MessageKey } from '@/i18n/catalogs/messageCatalog';

import { isReady, type LaunchBootstrap } from '../../launchBootstrapApi';

/** The page where a task can be completed. */
type TaskPage = 'openProfile' | 'openPricing' | 'openAvailability' | 'openOnboarding';

/** In the order in which they are listed. */
const TASK_KEYS = ['profile', 'pricing', 'availability', 'approval'] as const;

export interface LaunchTask {
  key: (typeof TASK_KEYS)[number];
  complete: boolean;
}

/**
 * Lists the setup tasks. The profile and the resorts are one task, because both are edited in the
 * studio. Tasks from a newer server are left out, because this version has no text or page for
 * them.
 */
export function launchTasks(bootstrap: LaunchBootstrap): LaunchTask[] {
  const hasResort = isReady(bootstrap, 'resort');
  const items = bootstrap.readiness?.items ?? [];
  return TASK_KEYS.filter((key) => items.some((item) => item.key === key)).map((key) => ({
    key,
    complete: isReady(bootstrap, key) && (key !== 'profile' || hasResort),
  }));
}

export function taskPage(key: LaunchTask['key']): TaskPage {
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
export function nextLaunchStep(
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
    return { label: `coachLaunch.readinessAction.${task.key}`, page: taskPage(task.key) };
  }
  return gate === 'approved'
    ? { label: 'coachLaunch.completeSetup', page: 'openProfile' }
    : undefined;
}
