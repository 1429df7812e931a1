import { stableUuid } from '../core/stableUuid';

/**
 * The sample learner's orders that tests can refer to. All except `inEuros` are with the sample
 * coach.
 */
export type SampleOrderName =
  | 'draft'
  | 'unpaid'
  | 'awaitingCoach'
  | 'confirmed'
  | 'confirmedGroup'
  | 'tooLateToCancel'
  | 'reschedulePending'
  | 'awaitingTopup'
  | 'rescheduled'
  | 'inProgress'
  | 'awaitingCompletion'
  | 'disputed'
  | 'disputeUnderReview'
  | 'completed'
  | 'reviewed'
  | 'reviewClosed'
  | 'cancelled'
  | 'declined'
  | 'refunding'
  | 'refunded'
  | 'inEuros';

export const sampleOrderId = (name: SampleOrderName): string => stableUuid(`order ${name}`);
