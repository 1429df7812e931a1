import type { MessageKey } from '@/i18n/catalogs/messageCatalog';
import { keyFor } from '@/i18n/codeTexts';
import type { Tone } from '@/ui/theme';

import { isReady, type LaunchBootstrap, type LaunchReadinessItem } from '../../launchBootstrap';

interface Standing {
  badge: MessageKey;
  tone: Tone;
  /** Replaces the default description of the task. */
  description?: MessageKey;
}

/** A task as the hub displays it. */
export interface SetupTask extends LaunchReadinessItem, Required<Standing> {
  title: MessageKey;
  locked: boolean;
}

export function describeTask(bootstrap: LaunchBootstrap, task: LaunchReadinessItem): SetupTask {
  const lock = lockOf(bootstrap, task.key);
  const standing =
    task.key === 'approval'
      ? approvalStanding(bootstrap, task.complete)
      : setupStanding(bootstrap, task, Boolean(lock));
  return {
    ...task,
    ...standing,
    title: keyFor('coachLaunch.setupTask.', `${task.key}.title`),
    description:
      lock ?? standing.description ?? keyFor('coachLaunch.setupTask.', `${task.key}.description`),
    locked: Boolean(lock),
  };
}

function lockOf(bootstrap: LaunchBootstrap, key: string): MessageKey | undefined {
  if (key === 'pricing' && !isReady(bootstrap, 'resort')) return 'coachLaunch.taskLockedByResort';
  if (key === 'availability' && !isReady(bootstrap, 'pricing')) {
    return 'coachLaunch.taskLockedByPricing';
  }
  return undefined;
}

function setupStanding(
  bootstrap: LaunchBootstrap,
  { key, complete }: LaunchReadinessItem,
  locked: boolean,
): Standing {
  if (complete) return { badge: 'coachLaunch.taskComplete', tone: 'success' };
  if (locked) return { badge: 'coachLaunch.taskLocked', tone: 'neutral' };
  const hasResort = isReady(bootstrap, 'resort');
  if (key !== 'profile' || hasResort === isReady(bootstrap, 'profile')) {
    return { badge: 'coachLaunch.taskPending', tone: 'warning' };
  }
  return {
    badge: 'coachLaunch.taskInProgress',
    tone: 'warning',
    description: hasResort
      ? 'coachLaunch.profileTaskMissingDetails'
      : 'coachLaunch.profileTaskMissingResort',
  };
}

function approvalStanding(bootstrap: LaunchBootstrap, complete: boolean): Standing {
  if (!bootstrap.certificationReviewPending) {
    return complete
      ? { badge: 'coachLaunch.taskApproved', tone: 'success' }
      : reviewStanding(bootstrap);
  }
  const description = 'coachLaunch.certificationChangeReviewingDescription';
  return complete
    ? { badge: 'coachLaunch.taskChangeReviewing', tone: 'info', description }
    : { ...reviewStanding(bootstrap), description };
}

function reviewStanding({ gate }: LaunchBootstrap): Standing {
  switch (gate) {
    case 'pending':
      return {
        badge: 'coachLaunch.taskReviewing',
        tone: 'info',
        description: 'coachLaunch.approvalReviewingDescription',
      };
    case 'rejected':
      return {
        badge: 'coachLaunch.taskNeedsChanges',
        tone: 'danger',
        description: 'coachLaunch.approvalRejectedDescription',
      };
    default:
      return { badge: 'coachLaunch.taskNotSubmitted', tone: 'warning' };
  }
}
