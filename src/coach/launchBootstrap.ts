import { countOf, type Fields, fieldsOf, numberOf, recordsOf, textOf } from '@/domain/fields';

import { COACH_API, readCoachRecord } from './coachApi';
import { type LaunchLimits, readLaunchLimits } from './launchLimits';

export type LaunchGate =
  'student' | 'wizard' | 'pending' | 'rejected' | 'approved' | 'bookable' | 'banned';

export type ReadinessKey = 'profile' | 'resort' | 'pricing' | 'availability' | 'approval';

/** A newer server may know more values than this app does. */
type OrUnknown<Known extends string> = Known | (string & {});

export interface LaunchReadinessItem {
  key: OrUnknown<ReadinessKey>;
  complete: boolean;
}

/** Where a coach stands on the way to taking bookings. */
export interface LaunchBootstrap {
  gate: OrUnknown<LaunchGate>;
  readiness: { percent: number; items: LaunchReadinessItem[] } | null;
  /** How far the application is filled in. */
  draftSummary: { percent: number };
  featureFlags: { onboarding: boolean; availabilityBatch: boolean; pricing: boolean };
  /** The reviewers' note; empty when there is none. */
  approvalReason: string;
  /** An approved coach's change of certification is under review. */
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

export function readLaunchBootstrap(answer: Fields): LaunchBootstrap {
  const flags = fieldsOf(answer.featureFlags);
  return {
    gate: textOf(answer.gate),
    readiness: answer.readiness ? readReadiness(fieldsOf(answer.readiness)) : null,
    draftSummary: { percent: countOf(fieldsOf(answer.draftSummary).percent) },
    featureFlags: {
      onboarding: flags.onboarding === true,
      availabilityBatch: flags.availabilityBatch === true,
      pricing: flags.pricing === true,
    },
    approvalReason: textOf(answer.approvalReason),
    certificationReviewPending: Boolean(answer.certificationReviewPending),
    coachUserId: textOf(answer.coachUserId),
    currentStep: numberOf(answer.currentStep) ?? 1,
    limits: readLaunchLimits(fieldsOf(answer.limits)),
  };
}

/** Every screen asks for itself: what it locks and offers must not be out of date. */
export function fetchLaunchBootstrap() {
  // Without its gate, the record would show a working coach an application that is not begun.
  const read = (answer: Fields) => (textOf(answer.gate) ? readLaunchBootstrap(answer) : undefined);
  return readCoachRecord(read, `${COACH_API}/launch/bootstrap`, { cache: 'no-store' });
}

export function isReady({ readiness }: LaunchBootstrap, key: ReadinessKey): boolean {
  return readiness?.items.some((item) => item.key === key && item.complete) ?? false;
}
