import { countOf, type Fields, fieldsOf, numberOf, recordsOf, textOf } from '@/domain/fields';

import { instantOf } from './values';

/**
 * Identifies the preview that the learner saw, so that the order is cancelled on exactly its terms.
 */
export interface CancellationCredentials {
  orderId: string;
  previewId: string;
  previewToken: string;
  operationKey: string;
}

export interface CancellationPreview extends CancellationCredentials {
  /** `accepted` when the order has already been cancelled. */
  status: string;
  canExecute: boolean;
  expiresAt: string;
  mode: string;
  blockedReason: string;
  currency: string;
  originalCashAmount: number | undefined;
  cashRefundAmount: number | undefined;
  originalPoints: number;
  pointsRefund: number;
  paymentCount: number;
  freeCancelDeadlineAt: string;
  financial: {
    heldPointsRelease: number;
    paymentBreakdown: { channel: string; refundAmount: number | undefined; currency: string }[];
    deductionsAmount: number;
    nonrefundableAmount: number;
    refundEtaBusinessDays: { min: number; max: number } | undefined;
  };
}

interface CancellationResult {
  success: boolean;
  /**
   * `stale` when the order has changed since the preview, `blocked`, or another reason for a
   * refusal.
   */
  status: string;
  error: string;
}

function readDaySpan(record: Fields) {
  const min = numberOf(record.min);
  const max = numberOf(record.max);
  return min === undefined || max === undefined ? undefined : { min, max };
}

export function readCancellationPreview(record: Fields): CancellationPreview {
  const financial = fieldsOf(record.financial);
  return {
    status: textOf(record.status),
    canExecute: record.canExecute === true,
    orderId: textOf(record.orderId),
    previewId: textOf(record.previewId),
    previewToken: textOf(record.previewToken),
    operationKey: textOf(record.operationKey),
    expiresAt: instantOf(record.expiresAt),
    mode: textOf(record.mode),
    blockedReason: textOf(record.blockedReason),
    currency: textOf(record.currency),
    originalCashAmount: numberOf(record.originalCashAmount),
    cashRefundAmount: numberOf(record.cashRefundAmount),
    originalPoints: countOf(record.originalPoints),
    pointsRefund: countOf(record.pointsRefund),
    paymentCount: countOf(record.paymentCount),
    freeCancelDeadlineAt: instantOf(record.freeCancelDeadlineAt),
    financial: {
      heldPointsRelease: countOf(financial.heldPointsRelease),
      paymentBreakdown: recordsOf(financial.paymentBreakdown).map((payment) => ({
        channel: textOf(payment.channel),
        refundAmount: numberOf(payment.refundAmount),
        currency: textOf(payment.currency),
      })),
      deductionsAmount: countOf(financial.deductionsAmount),
      nonrefundableAmount: countOf(financial.nonrefundableAmount),
      refundEtaBusinessDays: readDaySpan(fieldsOf(financial.refundEtaBusinessDays)),
    },
  };
}

export const readCancellationResult = (record: Fields): CancellationResult => ({
  success: record.success === true,
  status: textOf(record.status),
  error: textOf(record.error),
});
