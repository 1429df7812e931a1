/*
 * Turns an order's status and the viewer's role into what a screen shows: text keys, a severity,
 * who acts next, the suggested action and a timeline stage. getOrderDisplayState takes a row from
 * rowOf and names its places; rowOf asks disputeOf for the description and the actor of a disputed
 * order. Nothing is translated or stored here, so equal input gives an equal result. A payment
 * that is being confirmed is handled before the status itself is looked up.
 */
import type { enCatalog } from './catalogs/en';

/**
 * The keys come from the English catalog, so a misspelled key fails the type check. The import is
 * of a type only and does not load the catalog at run time.
 */
type OrderTexts = (typeof enCatalog)['orders'];

type Severity = 'success' | 'warning' | 'danger' | 'info' | 'neutral';

/**
 * Cancelled, rejected and refunded orders, and refunds in progress, share 'closed'; disputed and
 * unknown ones share 'exception'.
 */
export type TimelineStage =
  | 'submitted'
  | 'payment'
  | 'coach_confirm'
  | 'scheduled'
  | 'reschedule'
  | 'topup'
  | 'lesson'
  | 'completion'
  | 'completed'
  | 'closed'
  | 'exception';

interface OrderStatusFields {
  /**
   * A plain string, because a status that is not known here must still give a result.
   */
  status?: string | null | undefined;
  viewerRole: string;
  paymentConfirming?: boolean | null | undefined;
  /**
   * Read only while the order's status is 'disputed'.
   */
  activeDisputeStatus?: string | null | undefined;
  hasReviewed?: boolean | null | undefined;
  /** Whether some of several lessons have not begun yet. */
  lessonsRemain?: boolean | undefined;
}

/** The status of an order from the point of view of one of its parties. */
export interface OrderDisplayState {
  status: string;
  labelKey: keyof OrderTexts['status'];
  severity: Severity;
  descriptionKey: keyof OrderTexts['desc'];
  /**
   * Whoever the order is waiting for, not necessarily the viewer: a coach who looks at an unpaid
   * order gets 'student' here and 'wait' as the action.
   */
  nextActor: keyof OrderTexts['actor'];
  primaryActionCode: keyof OrderTexts['suggested'];
  timelineStage: TimelineStage;
}

/**
 * The places are told apart by position, so their order must match the destructuring in
 * getOrderDisplayState.
 */
type Row = [
  OrderDisplayState['labelKey'],
  Severity,
  OrderDisplayState['descriptionKey'],
  OrderDisplayState['nextActor'],
  OrderDisplayState['primaryActionCode'],
  TimelineStage,
];

/** A viewer who is neither the learner nor the coach is never asked to act. */
function rowOf(order: OrderStatusFields): Row {
  // Any other role gets whichever branch is left over: the coach's text for 'pending_payment', but
  // the student's for 'paid_pending_coach_confirm'.
  const isLearner = order.viewerRole === 'student';
  const isCoach = order.viewerRole === 'coach';
  const isPaying = order.status === 'pending_payment' || order.status === 'pending_topup';
  // Must come before the switch, or a learner whose payment is being confirmed would be told to
  // pay again. With 'pending_topup', for example, the action is 'wait' instead of 'pay_topup', and
  // the stage stays 'topup'. In other statuses the flag has no effect.
  if (isPaying && order.paymentConfirming) {
    const description = isLearner ? 'descPaymentConfirmingStudent' : 'descPaymentConfirmingCoach';
    const stage = order.status === 'pending_payment' ? 'payment' : 'topup';
    return ['statusPaymentConfirming', 'info', description, 'system', 'wait', stage];
  }
  // prettier-ignore
  switch (order.status) {
    case 'draft':
      return ['statusDraft', 'neutral', 'descDraft', 'none', 'none', 'submitted'];
    case 'pending_payment':
      return isLearner
        ? ['statusPendingPayment', 'warning', 'descPendingPaymentStudent', 'student', 'pay_order', 'payment']
        : ['statusPendingPayment', 'warning', 'descPendingPaymentCoach', 'student', 'wait', 'payment'];
    case 'paid_pending_coach_confirm':
      return isCoach
        ? ['statusPaidPendingConfirm', 'warning', 'descPaidPendingCoachCoach', 'coach', 'coach_confirm', 'coach_confirm']
        : ['statusPaidPendingConfirm', 'warning', 'descPaidPendingCoachStudent', 'coach', 'wait', 'coach_confirm'];
    case 'coach_confirmed': {
      const description = isCoach ? 'descCoachConfirmedCoach' : 'descCoachConfirmedStudent';
      return ['statusCoachConfirmed', 'success', description, 'system', 'contact_counterparty', 'scheduled'];
    }
    case 'reschedule_pending':
      return isCoach
        ? ['statusReschedulePending', 'warning', 'descReschedulePendingCoach', 'coach', 'coach_review_reschedule', 'reschedule']
        : ['statusReschedulePending', 'warning', 'descReschedulePendingStudent', 'coach', 'wait', 'reschedule'];
    case 'pending_topup': {
      // The coach gets a label of their own here, whereas most statuses vary only the description.
      const label = isCoach ? 'statusPendingTopupCoach' : 'statusPendingTopup';
      return isLearner
        ? [label, 'warning', 'descPendingTopupStudent', 'student', 'pay_topup', 'topup']
        : [label, 'warning', 'descPendingTopupCoach', 'student', 'wait', 'topup'];
    }
    case 'class_in_progress': {
      const label = 'statusClassInProgress';
      // The order of the checks matters: lessonsRemain is not considered for a coach, and for a
      // learner it is checked before completion can be offered. A learner with lessons still to
      // begin gets 'none' as the action, and 'student_confirm_completion' once none remain.
      if (isCoach) return [label, 'info', 'descClassInProgressCoach', 'none', 'none', 'lesson'];
      if (order.lessonsRemain) return [label, 'info', 'descLessonsRemain', 'none', 'none', 'lesson'];
      const action = isLearner ? 'student_confirm_completion' : 'wait';
      return [label, 'info', 'descClassInProgress', 'student', action, 'lesson'];
    }
    case 'pending_completion_confirmation': {
      const label = 'statusPendingCompletionConfirmation';
      return isLearner
        ? [label, 'info', 'descPendingCompletionStudent', 'student', 'student_confirm_completion', 'completion']
        : [label, 'info', 'descPendingCompletionCoach', 'student', 'wait', 'completion'];
    }
    case 'completed':
      // Returns before hasReviewed is read, so a review does not change what the coach sees.
      if (isCoach) return ['statusCompleted', 'neutral', 'descCompletedCoach', 'none', 'none', 'completed'];
      return order.hasReviewed
        ? ['statusCompleted', 'neutral', 'descCompletedReviewed', 'none', 'none', 'completed']
        : ['statusCompleted', 'neutral', 'descCompleted', 'student', 'review_order', 'completed'];
    case 'cancelled':
      return ['statusCancelled', 'danger', 'descCancelled', 'none', 'none', 'closed'];
    case 'coach_rejected':
      return ['statusCoachRejected', 'danger', isCoach ? 'descCoachRejectedCoach' : 'descCoachRejected', 'none', 'none', 'closed'];
    case 'refund_processing':
      return ['statusRefunding', 'warning', isCoach ? 'descRefundProcessingCoach' : 'descRefundProcessing', 'system', 'none', 'closed'];
    case 'refunded':
      return ['statusRefunded', 'neutral', isCoach ? 'descRefundedCoach' : 'descRefunded', 'none', 'none', 'closed'];
    case 'disputed':
      // disputeOf fills two neighbouring places of the row, the description and the next actor.
      return ['statusDisputed', 'warning', ...disputeOf(order), 'view_dispute', 'exception'];
    // Also reached when the status is null or missing.
    default:
      return ['statusUnknown', 'neutral', 'descUnknown', 'none', 'none', 'exception'];
  }
}

/**
 * Names the party that the dispute is waiting for: the admin during a review, the coach after it
 * was submitted, and otherwise the system, also when the dispute's status is missing. The viewer's
 * role changes only the wording of the submitted case.
 */
function disputeOf({ activeDisputeStatus, viewerRole }: OrderStatusFields): [Row[2], Row[3]] {
  if (activeDisputeStatus === 'under_review') return ['descDisputedUnderReview', 'admin'];
  if (activeDisputeStatus !== 'submitted') return ['descDisputed', 'system'];
  return viewerRole === 'coach'
    ? ['descDisputedAwaitingCoachCoach', 'coach']
    : ['descDisputedAwaitingCoachStudent', 'coach'];
}

export function getOrderDisplayState(order: OrderStatusFields): OrderDisplayState {
  const [labelKey, severity, descriptionKey, nextActor, primaryActionCode, timelineStage] =
    rowOf(order);
  // The status is passed on as received, even an unknown one; null or undefined becomes an empty
  // string.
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
