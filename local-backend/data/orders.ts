import { records, type State } from '../core/state';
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

/** Amounts are whole units of the currency, with their fractions. */
export interface LessonPrice {
  currency: string;
  hours: number;
  subtotal: number;
  points: number;
  pointsDeduction: number;
  /** What the learner pays: the subtotal less the points. */
  payable: number;
  commission: number;
  /** What the coach gets: the subtotal less the commission. */
  earnings: number;
}

export type PaymentChannel = 'credit_card' | 'alipay';

export interface Charge {
  purpose: 'order' | 'reschedule_topup';
  channel: PaymentChannel;
  amount: number;
  at: number;
}

export type RefundReason = 'cancelled' | 'declined' | 'unanswered' | 'dispute' | 'cheaper_time';

export interface Refund {
  /** The payment service's. */
  id: string;
  reason: RefundReason;
  amount: number;
  /** The points on their way back. */
  points: PointsEntry | undefined;
  askedAt: number;
  dueAt: number;
  settledAt?: number;
}

export interface Reschedule {
  requestedAt: number;
  original: { slots: Slot[]; price: LessonPrice };
  wanted: { slots: Slot[]; price: LessonPrice };
  approvedAt?: number;
  rejectedAt?: number;
  /** A code, or the coach's own words. */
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

/** Only `rules/orders` changes one. */
export interface Order extends Riders {
  id: string;
  number: string;
  status: OrderStatus;
  learnerId: string;
  coachId: string;
  /** As they were at booking, for when one of the two has left. */
  names: { learner: string; coach: string };
  resort: Resort;
  sport: 'single_board' | 'double_board';
  /** By their start. */
  slots: Slot[];
  price: LessonPrice;
  contact: { name: string; phone: string; email: string; note: string };
  freeCancelDays: number;
  createdAt: number;
  /** Moves with every change, so it is the order's version too. */
  updatedAt: number;
  holdExpiresAt: number;
  /** A charge is on its way: nothing expires, and nothing can be cancelled or paid again. */
  isPaymentSettling: boolean;
  charges: Charge[];
  refunds: Refund[];
  reschedule?: Reschedule;
  dispute?: Dispute;
  review?: Review;
  isReminded?: boolean;
  /** The key of the request by which the learner cancelled. */
  cancellationKey?: string;
  /** In the coach's own words. */
  declineReason?: string;
}

/** The oldest first. */
export const orders = records<Order[]>(() => []);

export const findOrder = (state: State, id: unknown): Order | undefined =>
  orders(state).find((order) => order.id === id);

export const startOf = ({ slots }: Pick<Order, 'slots'>): number => slots[0]?.start ?? NaN;
export const endOf = ({ slots }: Pick<Order, 'slots'>): number => slots.at(-1)?.end ?? NaN;

/** The statuses of an order that is paid, and neither completed nor called off. */
export const UNDER_WAY: readonly OrderStatus[] = [
  'paid_pending_coach_confirm',
  'coach_confirmed',
  'reschedule_pending',
  'pending_topup',
  'class_in_progress',
  'pending_completion_confirmation',
  'disputed',
];
