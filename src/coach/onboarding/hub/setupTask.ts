/*
 * Turns a launch task into what the hub shows for it: a badge with a tone, a title, a description
 * and whether it is locked. `describeTask` first asks `lockOf` for a reason to lock the task, then
 * takes the status from `approvalStatus` for the approval or from `setupStatus` for the rest, and
 * merges them. Everything is derived from the bootstrap and the task passed in, so nothing is kept
 * between calls.
 */
import type { MessageKey } from '@/i18n/catalogs/messageCatalog';
import type { Tone } from '@/ui/theme';

import { isReady, type LaunchBootstrap } from '../../launchBootstrapApi';
import type { LaunchTask } from './launchJourney';

interface TaskStatus {
  badge: MessageKey;
  tone: Tone;
  /** Replaces the default description of the task. */
  description?: MessageKey;
}

/** A task as the hub displays it. */
export interface SetupTask extends LaunchTask, Required<TaskStatus> {
  title: MessageKey;
  locked: boolean;
}

export function describeTask(bootstrap: LaunchBootstrap, task: LaunchTask): SetupTask {
  const lock = lockOf(bootstrap, task.key);
  const status =
    task.key === 'approval'
      ? approvalStatus(bootstrap, task.complete)
      : setupStatus(bootstrap, task, Boolean(lock));
  // A lock reason comes before the description from the status, and the default text of the task
  // comes last. Unfinished pricing without a resort gets the locked badge, the
  // `taskLockedByResort` text and `locked: true`.
  return {
    ...task,
    ...status,
    title: `coachLaunch.setupTask.${task.key}.title`,
    description: lock ?? status.description ?? `coachLaunch.setupTask.${task.key}.description`,
    locked: Boolean(lock),
  };
}

function lockOf(bootstrap: LaunchBootstrap, key: LaunchTask['key']): MessageKey | undefined {
  if (key === 'pricing' && !isReady(bootstrap, 'resort')) return 'coachLaunch.taskLockedByResort';
  if (key === 'availability' && !isReady(bootstrap, 'pricing')) {
    return 'coachLaunch.taskLockedByPricing';
  }
  return undefined;
}

function setupStatus(
  bootstrap: LaunchBootstrap,
  { key, complete }: LaunchTask,
  locked: boolean,
): TaskStatus {
  // Completion is tested before the lock, so a finished task keeps its success badge.
  if (complete) return { badge: 'coachLaunch.taskComplete', tone: 'success' };
  if (locked) return { badge: 'coachLaunch.taskLocked', tone: 'neutral' };
  const hasResort = isReady(bootstrap, 'resort');
  // An incomplete profile task lacks the resort, the profile details or both. Equal flags mean
  // that both are missing, so it is pending. If just one is ready, it is in progress and the
  // description names the other.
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

function approvalStatus(bootstrap: LaunchBootstrap, complete: boolean): TaskStatus {
  if (!bootstrap.certificationReviewPending) {
    return complete
      ? { badge: 'coachLaunch.taskApproved', tone: 'success' }
      : reviewStatus(bootstrap);
  }
  // Spread after `reviewStatus`, this text replaces the one for the gate, while the badge and tone
  // stay.
  const description = 'coachLaunch.certificationChangeReviewingDescription';
  return complete
    ? { badge: 'coachLaunch.taskChangeReviewing', tone: 'info', description }
    : { ...reviewStatus(bootstrap), description };
}

function reviewStatus({ gate }: LaunchBootstrap): TaskStatus {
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
