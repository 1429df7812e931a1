import type { MessageKey } from '@/i18n/catalogs/messageCatalog';

import { hasLessonsAhead, lessonSlotsOf } from '../../orderFacts';
import type { OrderDetail } from '../../orderTypes';

export type OrderDetailSheet =
  | 'pay'
  | 'cancel'
  | 'topup'
  | 'withdrawTopup'
  | 'reschedule'
  | 'confirmCompletion'
  | 'dispute'
  | 'coachApprove'
  | 'coachRejectOrder'
  | 'coachApproveReschedule'
  | 'coachRejectReschedule'
  | 'coachAgree'
  | 'coachDisagree';

/** An action that a button performs immediately, without opening a sheet. */
export type OrderMove = 'refresh' | 'contact' | 'review' | 'bookAgain' | 'findCoach';

/** A button with neither a sheet nor a move is disabled, and its hint explains why. */
export interface BarEntry {
  label?: MessageKey;
  amount?: number | undefined;
  variant?: 'secondary' | 'danger';
  sheet?: OrderDetailSheet;
  move?: OrderMove;
  hint?: MessageKey;
}

const CONTACT_COACH: BarEntry = { label: 'orders.action.contactCoach', move: 'contact' };
const secondary = (entry: BarEntry): BarEntry => ({ ...entry, variant: 'secondary' });
const danger = (entry: BarEntry): BarEntry => ({ ...entry, variant: 'danger' });

const CONFIRM_COMPLETION: BarEntry = {
  label: 'orders.action.confirmCompletion',
  sheet: 'confirmCompletion',
};
const REPORT_PROBLEM = secondary({ label: 'orders.action.feedbackProblem', sheet: 'dispute' });

function rescheduleEntry({ canReschedule, rescheduleUsed }: OrderDetail): BarEntry {
  const label = 'orders.action.applyReschedule';
  if (canReschedule) return { label, sheet: 'reschedule' };
  return secondary({
    label,
    hint: `orders.action.reschedule${rescheduleUsed ? 'Used' : 'Window'}Hint`,
  });
}

function learnerEntries(order: OrderDetail): BarEntry[] {
  const contact = secondary(CONTACT_COACH);
  const cancel = order.canCancel
    ? [danger({ label: 'orders.action.cancelOrder', sheet: 'cancel' })]
    : [];
  const bookAgain = secondary({ label: 'orders.action.bookAgain', move: 'bookAgain' });
  const confirming: BarEntry[] = [
    { label: 'orders.action.refreshStatus', move: 'refresh' },
    contact,
  ];
  switch (order.orderStatus) {
    // The website stores unfinished bookings as drafts. They reserve no time, so they cannot be
    // paid.
    case 'draft':
      return [bookAgain];
    case 'pending_payment':
      return order.paymentConfirming
        ? confirming
        : [{ label: 'orders.action.payNow', amount: order.payableAmount, sheet: 'pay' }, ...cancel];
    case 'pending_topup': {
      if (order.paymentConfirming) return confirming;
      const amount = order.rescheduleTopup?.requiredAmount;
      return [
        { label: 'orders.action.payTopup', amount, sheet: 'topup' },
        secondary({ label: 'orders.action.keepOriginalSchedule', sheet: 'withdrawTopup' }),
        ...cancel,
      ];
    }
    case 'paid_pending_coach_confirm':
      return [CONTACT_COACH, ...cancel];
    case 'coach_confirmed':
      return [rescheduleEntry(order), contact, ...cancel];
    case 'reschedule_pending':
      return [secondary({ label: 'orders.action.rescheduleReviewing' }), contact, ...cancel];
    case 'class_in_progress':
      // Completion pays the coach for all lessons and ends the time to report a problem.
      return hasLessonsAhead(lessonSlotsOf(order))
        ? [CONTACT_COACH, REPORT_PROBLEM]
        : [CONFIRM_COMPLETION, REPORT_PROBLEM];
    case 'pending_completion_confirmation':
      return [CONFIRM_COMPLETION, REPORT_PROBLEM];
    case 'completed':
      return [
        {
          label: `orders.action.${order.hasReviewed ? 'viewEditReview' : 'review'}`,
          move: 'review',
        },
        bookAgain,
      ];
    case 'cancelled':
    case 'coach_rejected':
      return [secondary({ label: 'orders.action.findSimilar', move: 'findCoach' })];
    case 'disputed':
      return [contact];
    default:
      return [];
  }
}

function disputeEntries({ activeDisputeStatus }: OrderDetail): BarEntry[] {
  if (activeDisputeStatus === 'under_review') return [{ hint: 'orders.coach.escalatedHint' }];
  if (activeDisputeStatus !== 'submitted') return [];
  return [
    { label: 'orders.action.coachAgreeDispute', sheet: 'coachAgree' },
    danger({ label: 'orders.action.coachDisagreeDispute', sheet: 'coachDisagree' }),
  ];
}

function coachEntries(order: OrderDetail): BarEntry[] {
  const contact = secondary({ label: 'orders.action.contactStudent', move: 'contact' });
  switch (order.orderStatus) {
    case 'paid_pending_coach_confirm':
      return [
        { label: 'orders.action.coachConfirmOrder', sheet: 'coachApprove' },
        danger({ label: 'orders.action.coachRejectOrder', sheet: 'coachRejectOrder' }),
        contact,
      ];
    case 'reschedule_pending':
      return [
        { label: 'orders.action.coachApproveReschedule', sheet: 'coachApproveReschedule' },
        danger({ label: 'orders.action.coachRejectReschedule', sheet: 'coachRejectReschedule' }),
        contact,
      ];
    case 'disputed':
      return [...disputeEntries(order), contact];
    case 'coach_confirmed':
    case 'pending_topup':
    case 'class_in_progress':
    case 'pending_completion_confirmation':
      return [contact];
    default:
      return [];
  }
}

/** Returns the actions that are available to the viewer now, the most likely one first. */
export function barEntries(order: OrderDetail): BarEntry[] {
  if (order.viewerRole === 'student') return learnerEntries(order);
  return order.viewerRole === 'coach' ? coachEntries(order) : [];
}
