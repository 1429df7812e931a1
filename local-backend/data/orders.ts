import { records, type State } from '../core/State';
import type { Slot } from './calendars';
import type { PointsEntry } from './points';
import type { Resort } from './resorts';
import type { Review } from './reviews/reviews';

export type OrderStatus =
  | 'draft'
  | 'pending_payment'
  | 'paid_pending_coach_confirm'
  | 'coach_confirmed'
  | 'reschedule_pending'
  | 'pending_topup'
  | 'class_in_progress'
  | 'pending_completion_confirmation'
  | 'disputed'
  | 'completed'
  | 'cancelled'
  | 'coach_rejected'
  | 'refund_processing'
  | 'refunded';

export interface Riders {
  lessonType: 'private' | 'group';
  adults: number;
  children: number;
}

/** Amounts are in units of the currency (not in cents). */
export interface LessonPrice {
  currency: string;
  hours: number;
  subtotal: number;
  points: number;
  pointsDeduction: number;
  /** The amount that the learner pays: the subtotal without the points deduction. */
  payable: number;
  commission: number;
  /** The amount that the coach earns: the subtotal without the commission. */
  earnings: number;
}

export type PaymentChannel = 'credit_card' | 'alipay';

export interface Charge {
  purpose: 'order' | 'reschedule_topup';
  channel: PaymentChannel;
  amount: number;
  at: number;
}

export type RefundReason = 'cancelled' | 'declined' | 'unanswered' | 'dispute';

export interface Refund {
  /** The refund's id at the payment service. */
  id: string;
  reason: RefundReason;
  amount: number;
  /** The spent points that are being returned. */
  points: PointsEntry | undefined;
  requestedAt: number;
  dueAt: number;
  settledAt?: number;
}

export interface Reschedule {
  requestedAt: number;
  original: { slots: Slot[]; price: LessonPrice };
  wanted: { slots: Slot[]; price: LessonPrice };
  approvedAt?: number;
  rejectedAt?: number;
  /** A reason code, or the coach's own words. */
  rejectedReason?: string;
  topup?: { amount: number; expiresAt: number; paidAt?: number; isCoveredByPlatform?: boolean };
}

export interface Dispute {
  status: 'submitted' | 'under_review' | 'closed';
  reasonCode: string;
  description: string;
  submittedAt: number;
  coachResponse?: string;
}

/** Only `rules/orders` may change an order. */
export interface Order extends Riders {
  id: string;
  number: string;
  status: OrderStatus;
  learnerId: string;
  coachId: string;
  /** The names at the time of booking, in case one of the accounts is deleted. */
  names: { learner: string; coach: string };
  resort: Resort;
  sport: 'single_board' | 'double_board';
  /** Sorted by start. */
  slots: Slot[];
  price: LessonPrice;
  contact: { name: string; phone: string; email: string; note: string };
  freeCancelDays: number;
  createdAt: number;
  /** Increases with every change, so it also serves as the order's version. */
  updatedAt: number;
  holdExpiresAt: number;
  /** The payment service has told the server of a charge that is being processed. */
  isPaymentSettling: boolean;
  charges: Charge[];
  refunds: Refund[];
  reschedule?: Reschedule;
  dispute?: Dispute;
  review?: Review;
  /** The start of the last lesson that both sides were reminded of. */
  announcedUntil?: number | undefined;
  /** The coach was asked a second time to answer the request. */
  isCoachReminded?: boolean;
  /** The idempotency key of the learner's cancellation. */
  cancellationKey?: string;
  /** The coach's own words. */
  declineReason?: string;
}

/** All orders, oldest first. */
export const orders = records<Order[]>(() => []);

export const findOrder = (state: State, id: unknown): Order | undefined =>
  orders(state).find((order) => order.id === id);

export const startOf = ({ slots }: Pick<Order, 'slots'>): number => slots[0]?.start ?? NaN;
export const endOf = ({ slots }: Pick<Order, 'slots'>): number => slots.at(-1)?.end ?? NaN;

/** The statuses of paid orders that are neither completed nor cancelled. */
export const UNDER_WAY: readonly OrderStatus[] = [
  'paid_pending_coach_confirm',
  'coach_confirmed',
  'reschedule_pending',
  'pending_topup',
  'class_in_progress',
  'pending_completion_confirmation',
  'disputed',
];
