import { type Fields, fieldsOf, numberOf, textOf } from '@/domain/fields';

import {
  type MobilePaymentIntent,
  type OrderStage,
  type PaidOrderSummary,
  type PaymentCancelResult,
  type PaymentReturnStatus,
  readPaymentChannel,
} from './paymentTypes';

export const readReturnStatus = (answer: Fields): PaymentReturnStatus => ({
  paymentStatus: textOf(answer.paymentStatus),
  paymentPurpose: textOf(answer.paymentPurpose),
  orderId: textOf(answer.orderId),
  orderNo: textOf(answer.orderNo),
  amount: numberOf(answer.amount),
  currency: textOf(answer.currency),
  checkoutAmount: numberOf(answer.checkoutAmount),
  checkoutCurrency: textOf(answer.checkoutCurrency),
  coachName: textOf(answer.coachName),
  resortName: textOf(answer.resortName),
  paymentChannel: readPaymentChannel(answer.paymentChannel) ?? 'credit_card',
});

export function readIntent(answer: Fields): MobilePaymentIntent | undefined {
  if (!textOf(answer.clientSecret)) return undefined;
  return {
    clientSecret: textOf(answer.clientSecret),
    returnUrl: textOf(answer.returnUrl),
    chargeAmount: numberOf(answer.chargeAmount),
    checkoutCurrency: textOf(answer.checkoutCurrency),
    operationKey: textOf(answer.operationKey),
  };
}

export const readCancelResult = (answer: Fields): PaymentCancelResult => ({
  terminal: answer.terminal === true,
  operationKey: textOf(answer.operationKey),
});

export function readOrderStage(order: Fields): OrderStage | undefined {
  switch (textOf(order.orderStatus)) {
    case '':
      return undefined;
    case 'pending_payment':
      return order.paymentConfirming === true ? 'confirming' : 'unpaid';
    case 'paid_pending_coach_confirm':
      return 'paid';
    default:
      return 'later';
  }
}

function paymentOf(order: Fields): PaidOrderSummary['payment'] {
  const { paymentStatus, orderStatus, paymentConfirming } = order;
  if (paymentStatus ? paymentStatus === 'paid' : orderStatus === 'paid_pending_coach_confirm') {
    return 'paid';
  }
  const isUnpaid = orderStatus === 'pending_payment' && !paymentConfirming;
  return paymentStatus === 'failed' || isUnpaid ? 'not_completed' : 'unknown';
}

export const readOrderSummary = (order: Fields): PaidOrderSummary => ({
  payment: paymentOf(order),
  orderNo: textOf(order.orderNo),
  coachName: textOf(order.coachName) || textOf(fieldsOf(order.coach).name),
  resortName: textOf(order.resortName) || textOf(fieldsOf(order.resort).name),
  amount: numberOf(order.amount) ?? numberOf(order.payableAmount),
  currency: textOf(order.currency),
});
