import { countOf, type Fields, fieldsOf, numberOf, recordsOf, textOf } from '@/domain/fields';

import { COACH_API, readCoachRecord } from './callCoachApi';
import { type LaunchLimits, readLaunchLimits } from './launchLimits';

export type LaunchGate =
  'student' | 'wizard' | 'pending' | 'rejected' | 'approved' | 'bookable' | 'banned';

type ReadinessKey = 'profile' | 'resort' | 'pricing' | 'availability' | 'approval';

/** A newer server may send values that this version of the app does not know. */
type OrUnknown<Known extends string> = Known | (string & {});

interface LaunchReadinessItem {
  key: OrUnknown<ReadinessKey>;
  complete: boolean;
}

/** The coach's progress towards taking bookings. */
export interface LaunchBootstrap {
  gate: OrUnknown<LaunchGate>;
  readiness: { percent: number; items: LaunchReadinessItem[] } | null;
  /** How much of the application is filled in. */
  draftSummary: { percent: number };
  featureFlags: { onboarding: boolean; availabilityBatch: boolean; pricing: boolean };
  /** The reviewers' note; empty if there is none. */
  approvalReason: string;
  /** True while a change to an approved coach's certifications is under review. */
  certificationReviewPending: boolean;
  coachUserId: string;
  currentStep: number;
  limits: LaunchLimits;
}

const readReadiness = ({ percent, items }: Fields) => ({
  percent: countOf(percent),
  items: recordsOf(items).map(({ key, complete }) => ({
    key: textOf(key),
    complete: complete === true,
  })),
});

export function readLaunchBootstrap(response: Fields): LaunchBootstrap {
  const flags = fieldsOf(response.featureFlags);
  return {
    gate: textOf(response.gate),
    readiness: response.readiness ? readReadiness(fieldsOf(response.readiness)) : null,
    draftSummary: { percent: countOf(fieldsOf(response.draftSummary).percent) },
    featureFlags: {
      onboarding: flags.onboarding === true,
      availabilityBatch: flags.availabilityBatch === true,
      pricing: flags.pricing === true,
    },
    approvalReason: textOf(response.approvalReason),
    certificationReviewPending: Boolean(response.certificationReviewPending),
    coachUserId: textOf(response.coachUserId),
    currentStep: numberOf(response.currentStep) ?? 1,
    limits: readLaunchLimits(fieldsOf(response.limits)),
  };
}

/** The app is not notified when a review ends, so pages that wait for it check this often. */
export const REVIEW_CHECK_MS = 60_000;

/**
 * Each screen loads this itself, because it must not lock or offer tools based on outdated data.
 */
export function fetchLaunchBootstrap() {
  // A response without a gate would show an unstarted application to a working coach.
  const read = (response: Fields) =>
    textOf(response.gate) ? readLaunchBootstrap(response) : undefined;
  return readCoachRecord(read, `${COACH_API}/launch/bootstrap`);
}

export function isReady({ readiness }: LaunchBootstrap, key: ReadinessKey): boolean {
  return readiness?.items.some((item) => item.key === key && item.complete) ?? false;
}
