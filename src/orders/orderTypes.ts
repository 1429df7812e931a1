// The records of orders and of lists of orders. Amounts are in major units, such as dollars.
import type { LessonType } from '@/booking/bookingTypes';

export interface OrderSlot {
  start: string;
  end: string;
}

export const ORDER_LIST_TABS = [
  'action_required',
  'scheduled',
  'active',
  'completed',
  'mobile_closed',
  'all',
] as const;

export type OrderListTab = (typeof ORDER_LIST_TABS)[number];
export type OrderCounts = Record<OrderListTab, number>;
export type OrderViewer = 'student' | 'coach';

export interface OrdersListQuery {
  tab: OrderListTab;
  /** Starts at 1. */
  page?: number | undefined;
  pageSize?: number | undefined;
  search?: string | undefined;
  lessonType?: LessonType | undefined;
  signal?: AbortSignal | undefined;
}

export interface OrdersListPage {
  items: OrderListItem[];
  total: number;
  page: number;
  pageSize: number;
  hasMore: boolean;
  counts: OrderCounts;
}

/** Every field may be missing or null. */
type Sparse<Shape> = { [Name in keyof Shape]?: Shape[Name] | null };

export type ResortNames = Sparse<{ name_en: string; name_zh_cn: string; name_zh_tw: string }>;

export interface OrderListItem extends Sparse<{
  order_no: string;
  lesson_type: string;
  start_at: string;
  end_at: string;
  created_at: string;
  updated_at: string;
  currency: string;
  hours: number;
  adult_count: number;
  child_count: number;
  subtotal_amount: number;
  payable_amount: number;
  reviewed: boolean;
  payment_confirming: boolean;
  reschedule_used: boolean;
  active_dispute_status: string;
  resort: ResortNames & Sparse<{ timezone: string }>;
  snapshot_json: Sparse<{
    slots: OrderSlot[];
    reschedule_request: Sparse<{ newSlots: OrderSlot[]; newStartAt: string; newEndAt: string }>;
  }>;
  // Only in a learner's list.
  coach: Sparse<{ public_name: string; avatar_url: string }>;
  coach_user_id: unknown;
  // Only in a coach's list.
  /** When the order goes on without the coach's answer. Read it with `answerDeadlineOf`. */
  answer_by: unknown;
  student_profile: Sparse<{ user_id: string; display_name: string; avatar_url: string }>;
  student_user_id: unknown;
  commission_rate: number;
  commission_amount: number;
  coach_earnings: CoachEarnings;
}> {
  id: string;
  status: string;
}

export const SETTLEMENT_STATUSES = [
  'estimated',
  'processing',
  'settled',
  'adjusted',
  'not_applicable',
] as const;

export interface CoachEarnings {
  grossAmount: number;
  /** In percent. */
  commissionRate: number;
  commissionAmount: number;
  estimatedNetAmount: number;
  actualNetAmount: number | null;
  displayAmount: number;
  settlementStatus: (typeof SETTLEMENT_STATUSES)[number];
  settledAt: string | null;
}

/** One order. Missing texts and invalid dates are empty strings. */
export interface OrderDetail {
  orderId: string;
  orderNo: string;
  viewerRole: string;
  orderStatus: string;
  paymentConfirming: boolean;
  activeDisputeStatus: string;
  hasReviewed: boolean;
  canCancel: boolean;
  canReschedule: boolean;
  rescheduleUsed: boolean;
  createdAt: string;
  startAt: string;
  endAt: string;
  slots: OrderSlot[];
  lessonType: string;
  adultCount: number;
  childCount: number;
  hours: number;
  currency: string;
  subtotalAmount: number;
  discountAmount: number;
  pointsDeductionAmount: number;
  /**
   * Undefined when it is not a number, so that no price difference is computed from a wrong value.
   */
  payableAmount: number | undefined;
  commissionAmount: number;
  commissionRate: number | undefined;
  coachEarnings: CoachEarnings | undefined;
  freeCancelDays: number;
  coach: { name: string; userId: string; avatarUrl: string };
  resort: { name: string; countryLabel: string; timezone: string };
  contact: { name: string; phone: string; email: string; note: string };
  reschedule: OrderReschedule | undefined;
  rescheduleTopup: RescheduleTopup | undefined;
  activeDispute: OrderDispute | undefined;
  refund: OrderRefund | undefined;
}

export interface OrderReschedule {
  requestedAt: string;
  approvedAt: string;
  rejectedAt: string;
  rejectedReason: string;
  originalSlots: OrderSlot[] | undefined;
  newSlots: OrderSlot[];
  originalStartAt: string;
  originalEndAt: string;
  originalPayableAmount: number | undefined;
  newPayableAmount: number | undefined;
  newSubtotalAmount: number;
  newCommissionAmount: number | undefined;
  newCoachIncomeAmount: number | undefined;
  originalCoachIncomeAmount: number | undefined;
}

export interface RescheduleTopup {
  requiredAmount: number;
  expiresAt: string;
  paidAt: string;
  paymentMode: string;
}

export interface OrderDispute {
  reasonCode: string;
  submittedAt: string;
  description: string;
  evidence: { url: string; note: string }[];
  coachResponseReason: string;
}

export interface OrderRefund {
  status: string;
  amount: number;
  reason: string;
  providerRefundId: string;
  updatedAt: string;
  pointsUsed: number;
}
