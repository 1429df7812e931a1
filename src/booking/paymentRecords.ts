import { type Fields, fieldsOf, numberOf, textOf } from '@/domain/fields';

import {
  type MobilePaymentIntent,
  type OrderStage,
  type PaidOrderSummary,
  type PaymentCancelResult,
  type PaymentReturnStatus,
  readPaymentChannel,
} from './paymentTypes';

export const readReturnStatus = (response: Fields): PaymentReturnStatus => ({
  paymentStatus: textOf(response.paymentStatus),
  paymentPurpose: textOf(response.paymentPurpose),
  orderId: textOf(response.orderId),
  orderNo: textOf(response.orderNo),
  amount: numberOf(response.amount),
  currency: textOf(response.currency),
  checkoutAmount: numberOf(response.checkoutAmount),
  checkoutCurrency: textOf(response.checkoutCurrency),
  coachName: textOf(response.coachName),
  resortName: textOf(response.resortName),
  paymentChannel: readPaymentChannel(response.paymentChannel) ?? 'credit_card',
});

export function readIntent(response: Fields): MobilePaymentIntent | undefined {
  if (!textOf(response.clientSecret)) return undefined;
  return {
    clientSecret: textOf(response.clientSecret),
    returnUrl: textOf(response.returnUrl),
    chargeAmount: numberOf(response.chargeAmount),
    checkoutCurrency: textOf(response.checkoutCurrency),
    operationKey: textOf(response.operationKey),
  };
}

export const readCancelResult = (response: Fields): PaymentCancelResult => ({
  terminal: response.terminal === true,
  operationKey: textOf(response.operationKey),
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
