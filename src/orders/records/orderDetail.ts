import {
  countOf,
  type Fields,
  fieldsOf,
  numberOf,
  oneOf,
  recordsOf,
  textOf,
} from '@/domain/fields';
import { isTimeZone } from '@/domain/zonedTime';

import {
  type CoachEarnings,
  type OrderDetail,
  type OrderDispute,
  type OrderRefund,
  type OrderReschedule,
  type RescheduleTopup,
  SETTLEMENT_STATUSES,
} from '../orderTypes';
import { instantOf, optionalRecord, slotsOf } from './values';

const DEFAULT_FREE_CANCEL_DAYS = 2;

const readEarnings = (record: Fields): CoachEarnings => ({
  grossAmount: countOf(record.grossAmount),
  commissionRate: countOf(record.commissionRate),
  commissionAmount: countOf(record.commissionAmount),
  estimatedNetAmount: countOf(record.estimatedNetAmount),
  actualNetAmount: numberOf(record.actualNetAmount) ?? null,
  displayAmount: countOf(record.displayAmount),
  settlementStatus: oneOf(SETTLEMENT_STATUSES, record.settlementStatus) ?? 'estimated',
  settledAt: instantOf(record.settledAt) || null,
});

const readReschedule = (record: Fields): OrderReschedule => ({
  requestedAt: instantOf(record.requestedAt),
  approvedAt: instantOf(record.approvedAt),
  rejectedAt: instantOf(record.rejectedAt),
  rejectedReason: textOf(record.rejectedReason),
  originalSlots: Array.isArray(record.originalSlots) ? slotsOf(record.originalSlots) : undefined,
  newSlots: slotsOf(record.newSlots),
  originalStartAt: instantOf(record.originalStartAt),
  originalEndAt: instantOf(record.originalEndAt),
  originalPayableAmount: numberOf(record.originalPayableAmount),
  newPayableAmount: numberOf(record.newPayableAmount),
  newSubtotalAmount: countOf(record.newSubtotalAmount),
  newCommissionAmount: numberOf(record.newCommissionAmount),
  newCoachIncomeAmount: numberOf(record.newCoachIncomeAmount),
  originalCoachIncomeAmount: numberOf(record.originalCoachIncomeAmount),
});

const readTopup = (record: Fields): RescheduleTopup => ({
  requiredAmount: countOf(record.requiredAmount),
  expiresAt: instantOf(record.expiresAt),
  paidAt: instantOf(record.paidAt),
  paymentMode: textOf(record.paymentMode),
});

const readDispute = (record: Fields): OrderDispute => ({
  reasonCode: textOf(record.reasonCode),
  submittedAt: instantOf(record.submittedAt),
  description: textOf(record.description),
  evidence: recordsOf(record.evidence).map(({ url, note }) => ({
    url: textOf(url),
    note: textOf(note),
  })),
  coachResponseReason: textOf(record.coachResponseReason),
});

/** A code of the payment service, such as `requested_by_customer`. */
const isCode = (reason: string) => /^\w+_\w+$/.test(reason);

const readRefund = (record: Fields): OrderRefund => ({
  status: textOf(record.status),
  amount: countOf(record.amount),
  reason: isCode(textOf(record.reason)) ? '' : textOf(record.reason),
  providerRefundId: textOf(record.providerRefundId),
  updatedAt: instantOf(record.updatedAt),
  pointsUsed: countOf(record.pointsUsed),
});

/** Reads an order from any record; missing fields get default values. */
export function readOrderDetail(record: Fields, orderId: string): OrderDetail {
  const coach = fieldsOf(record.coach);
  const resort = fieldsOf(record.resort);
  const contact = fieldsOf(record.contact);
  return {
    orderId: textOf(record.orderId) || orderId,
    orderNo: textOf(record.orderNo),
    viewerRole: textOf(record.viewerRole),
    orderStatus: textOf(record.orderStatus),
    paymentConfirming: record.paymentConfirming === true,
    activeDisputeStatus: textOf(record.activeDisputeStatus),
    hasReviewed: record.hasReviewed === true,
    canCancel: record.canCancel === true,
    canReschedule: record.canReschedule === true,
    rescheduleUsed: record.rescheduleUsed === true,
    createdAt: instantOf(record.createdAt),
    startAt: instantOf(record.startAt),
    endAt: instantOf(record.endAt),
    slots: slotsOf(record.slots),
    lessonType: textOf(record.lessonType),
    adultCount: countOf(record.adultCount),
    childCount: countOf(record.childCount),
    hours: countOf(record.hours),
    currency: textOf(record.currency) || 'JPY',
    subtotalAmount: countOf(record.subtotalAmount),
    discountAmount: countOf(record.discountAmount),
    pointsDeductionAmount: countOf(record.pointsDeductionAmount),
    payableAmount: numberOf(record.payableAmount),
    commissionAmount: countOf(record.commissionAmount),
    commissionRate: numberOf(record.commissionRate),
    coachEarnings: optionalRecord(record.coachEarnings, readEarnings),
    freeCancelDays: numberOf(record.freeCancelDays) ?? DEFAULT_FREE_CANCEL_DAYS,
    coach: {
      name: textOf(coach.name),
      userId: textOf(coach.userId),
      avatarUrl: textOf(coach.avatarUrl),
    },
    resort: {
      name: textOf(resort.name),
      countryLabel: textOf(resort.countryLabel),
      timezone: isTimeZone(resort.timezone) ? resort.timezone : '',
    },
    contact: {
      name: textOf(contact.name),
      phone: textOf(contact.phone),
      email: textOf(contact.email),
      note: textOf(contact.note),
    },
    reschedule: optionalRecord(record.reschedule, readReschedule),
    rescheduleTopup: optionalRecord(record.rescheduleTopup, readTopup),
    activeDispute: optionalRecord(record.activeDispute, readDispute),
    refund: optionalRecord(record.refund, readRefund),
  };
}
