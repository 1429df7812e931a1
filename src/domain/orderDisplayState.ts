/*
 * Turns the status of an order, the viewer's role and a few flags into the keys a screen needs:
 * label, severity, description, next actor, suggested action and timeline stage. rowOf chooses one
 * row of six values, with disputeOf filling in two of them for disputes, and getOrderDisplayState
 * gives the values their names. The rows are literal tuples, so the exported types follow from
 * them. Nothing is stored, and the same input gives the same row.
 */
import { awaitsPayment } from './orderRules';

interface OrderStatusFields {
  /**
   * A plain string, so a status that the switch does not list is allowed and ends in the default
   * row.
   */
  status?: string | null | undefined;
  viewerRole: string;
  /**
   * Has an effect only while awaitsPayment holds for the status; null and undefined count as
   * false.
   */
  paymentConfirming?: boolean | null | undefined;
  /**
   * Read only when the status is "disputed".
   */
  activeDisputeStatus?: string | null | undefined;
  /**
   * Read only when the status is "completed" and the viewer is not the coach.
   */
  hasReviewed?: boolean | null | undefined;
  /** Whether some of several lessons have not begun yet. */
  lessonsRemain?: boolean | undefined;
}

/**
 * Returns the names of the label, the severity, the description, who acts next, what they should do,
 * and the stage of the timeline. A viewer who is neither the learner nor the coach is never asked to
 * act.
 */
function rowOf(order: OrderStatusFields) {
  // Both flags are false for any other role. Such a viewer gets the second branch of each choice
  // below, so whether the text is the learner's or the coach's depends on which flag is tested.
  const isLearner = order.viewerRole === 'student';
  const isCoach = order.viewerRole === 'coach';
  // This must come before the switch. Otherwise a learner whose payment is being confirmed would
  // get the "pay_order" or "pay_topup" row and be asked to pay again.
  if (awaitsPayment(order.status) && order.paymentConfirming) {
    const description = isLearner ? 'descPaymentConfirmingStudent' : 'descPaymentConfirmingCoach';
    // Keeps the timeline at the step the payment belongs to: "payment" for the first payment,
    // "topup" for the other statuses that await one.
    const stage = order.status === 'pending_payment' ? 'payment' : 'topup';
    return ['statusPaymentConfirming', 'info', description, 'system', 'wait', stage] as const;
  }
  // prettier-ignore
  switch (order.status) {
    case 'draft':
      return ['statusDraft', 'neutral', 'descDraft', 'none', 'none', 'submitted'] as const;
    case 'pending_payment':
      // The next actor is "student" in both rows; only the learner gets the action, and everyone
      // else waits.
      return isLearner
        ? ['statusPendingPayment', 'warning', 'descPendingPaymentStudent', 'student', 'pay_order', 'payment'] as const
        : ['statusPendingPayment', 'warning', 'descPendingPaymentCoach', 'student', 'wait', 'payment'] as const;
    case 'paid_pending_coach_confirm':
      return isCoach
        ? ['statusPaidPendingConfirm', 'warning', 'descPaidPendingCoachCoach', 'coach', 'coach_confirm', 'coach_confirm'] as const
        : ['statusPaidPendingConfirm', 'warning', 'descPaidPendingCoachStudent', 'coach', 'wait', 'coach_confirm'] as const;
    case 'coach_confirmed': {
      const description = isCoach ? 'descCoachConfirmedCoach' : 'descCoachConfirmedStudent';
      // Nobody has to act before the lesson, so the next actor is "none" although contacting the
      // other party is offered.
      return ['statusCoachConfirmed', 'success', description, 'none', 'contact_counterparty', 'scheduled'] as const;
    }
    case 'reschedule_pending':
      return isCoach
        ? ['statusReschedulePending', 'warning', 'descReschedulePendingCoach', 'coach', 'coach_review_reschedule', 'reschedule'] as const
        : ['statusReschedulePending', 'warning', 'descReschedulePendingStudent', 'coach', 'wait', 'reschedule'] as const;
    case 'pending_topup': {
      // The label depends on isCoach but the row below on isLearner, so a viewer who is neither
      // sees the general label with the coach's description.
      const label = isCoach ? 'statusPendingTopupCoach' : 'statusPendingTopup';
      return isLearner
        ? [label, 'warning', 'descPendingTopupStudent', 'student', 'pay_topup', 'topup'] as const
        : [label, 'warning', 'descPendingTopupCoach', 'student', 'wait', 'topup'] as const;
    }
    case 'class_in_progress': {
      const label = 'statusClassInProgress';
      // The coach is handled first, so lessonsRemain makes no difference to the coach's row.
      if (isCoach) return [label, 'info', 'descClassInProgressCoach', 'none', 'none', 'lesson'] as const;
      // Must precede the confirmation row: with lessonsRemain true the learner gets the action
      // "none", and once it is false or absent, "student_confirm_completion".
      if (order.lessonsRemain) return [label, 'info', 'descLessonsRemain', 'none', 'none', 'lesson'] as const;
      const action = isLearner ? 'student_confirm_completion' : 'wait';
      return [label, 'info', 'descClassInProgress', 'student', action, 'lesson'] as const;
    }
    case 'pending_completion_confirmation': {
      const label = 'statusPendingCompletionConfirmation';
      return isLearner
        ? [label, 'info', 'descPendingCompletionStudent', 'student', 'student_confirm_completion', 'completion'] as const
        : [label, 'info', 'descPendingCompletionCoach', 'student', 'wait', 'completion'] as const;
    }
    case 'completed':
      if (isCoach) return ['statusCompleted', 'neutral', 'descCompletedCoach', 'none', 'none', 'completed'] as const;
      // A missing hasReviewed counts as not reviewed, so the learner is then invited to write a
      // review.
      return order.hasReviewed
        ? ['statusCompleted', 'neutral', 'descCompletedReviewed', 'none', 'none', 'completed'] as const
        : ['statusCompleted', 'neutral', 'descCompleted', 'student', 'review_order', 'completed'] as const;
    case 'cancelled':
      return ['statusCancelled', 'danger', 'descCancelled', 'none', 'none', 'closed'] as const;
    case 'coach_rejected':
      return ['statusCoachRejected', 'danger', isCoach ? 'descCoachRejectedCoach' : 'descCoachRejected', 'none', 'none', 'closed'] as const;
    case 'refund_processing':
      // Unlike the other closed rows, this one still names an actor, the system, because the
      // refund is under way.
      return ['statusRefunding', 'warning', isCoach ? 'descRefundProcessingCoach' : 'descRefundProcessing', 'system', 'none', 'closed'] as const;
    case 'refunded':
      return ['statusRefunded', 'neutral', isCoach ? 'descRefundedCoach' : 'descRefunded', 'none', 'none', 'closed'] as const;
    case 'disputed':
      // The spread fills the third and fourth places, so disputeOf must return exactly a
      // description and an actor, in that order.
      return ['statusDisputed', 'warning', ...disputeOf(order), 'view_dispute', 'exception'] as const;
    // Catches null, undefined and any status without a case, such as "expired", so an unexpected
    // value gives a neutral row instead of an error.
    default:
      return ['statusUnknown', 'neutral', 'descUnknown', 'none', 'none', 'exception'] as const;
  }
}

function disputeOf({ activeDisputeStatus, viewerRole }: OrderStatusFields) {
  if (activeDisputeStatus === 'under_review') return ['descDisputedUnderReview', 'admin'] as const;
  // With "under_review" already handled, any value except "submitted", including a missing one,
  // leaves the next move to the system.
  if (activeDisputeStatus !== 'submitted') return ['descDisputed', 'system'] as const;
  // A submitted dispute waits for the coach whoever is looking; only the wording differs.
  return viewerRole === 'coach'
    ? (['descDisputedAwaitingCoachCoach', 'coach'] as const)
    : (['descDisputedAwaitingCoachStudent', 'coach'] as const);
}

/** Returns the status of an order from the point of view of one of its parties. */
export function getOrderDisplayState(order: OrderStatusFields) {
  // The names are assigned by position, so every row in rowOf must keep this order. Two values
  // swapped in a row would end up under the wrong names.
  const [labelKey, severity, descriptionKey, nextActor, primaryActionCode, timelineStage] =
    rowOf(order);
  // A missing status becomes an empty string here, after rowOf has already chosen the default row
  // from the original value.
  const status = order.status ?? '';
  return {
    status,
    labelKey,
    severity,
    descriptionKey,
    nextActor,
    primaryActionCode,
    timelineStage,
  };
}

/**
 * Derived from the rows, so a new label, action or stage in rowOf extends these types without a
 * separate list to maintain.
 */
export type OrderDisplayState = ReturnType<typeof getOrderDisplayState>;
export type TimelineStage = OrderDisplayState['timelineStage'];
