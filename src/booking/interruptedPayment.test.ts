import { currentSession } from '@/runtime/backend/currentSession';
import { apiFailure } from '@/runtime/network/apiClient';
import { userAuth } from '@/testing/testAuth';

import { openOrder, openPaymentReturn } from './bookingMoves';
import { rememberingPayment, returnToInterruptedPayment } from './interruptedPayment';
import { fetchOrderStage } from './paymentApi';

jest.mock('@/runtime/backend/currentSession');
jest.mock('./bookingMoves');
jest.mock('./paymentApi');

/** Starts a payment that never returns, because Android ends the app. */
async function interruptPayment() {
  jest.mocked(currentSession).mockResolvedValue(userAuth('mia').session);
  await new Promise<void>((resolve) => {
    void rememberingPayment('order', () => {
      resolve();
      return new Promise(() => undefined);
    });
  });
}

beforeEach(() => jest.clearAllMocks());

test.each([
  ['the result of a paid order', { ok: true, data: 'paid' }, openPaymentReturn],
  ['the result of a charge under way', { ok: true, data: 'confirming' }, openPaymentReturn],
  ['an unpaid order', { ok: true, data: 'unpaid' }, openOrder],
  ['an order with an unpaid price difference', { ok: true, data: 'later' }, openOrder],
  ['an order that cannot be read', apiFailure('network_offline'), openOrder],
] as const)('an interrupted payment leads once to %s', async (_, stage, openIt) => {
  jest.mocked(fetchOrderStage).mockResolvedValue(stage);
  await interruptPayment();
  await returnToInterruptedPayment('ana');
  expect(fetchOrderStage).not.toHaveBeenCalled();
  await returnToInterruptedPayment('mia');
  await returnToInterruptedPayment('mia');
  const opened = [openOrder, openPaymentReturn].filter((open) => jest.mocked(open).mock.calls[0]);
  expect(opened).toEqual([openIt]);
  expect(openIt).toHaveBeenCalledTimes(1);
});
