import { currentSession } from '@/runtime/backend/currentSession';
import { userAuth } from '@/testing/testAuth';

import { openPaymentReturn } from './bookingMoves';
import { rememberingPayment, returnToInterruptedPayment } from './interruptedPayment';

jest.mock('@/runtime/backend/currentSession');
jest.mock('./bookingMoves');

test('a payment during which the app was ended leads its payer to the result, once', async () => {
  jest.mocked(currentSession).mockResolvedValue(userAuth('mia').session);
  await new Promise<void>((resolve) => {
    void rememberingPayment('order', () => {
      resolve();
      return new Promise(() => undefined);
    });
  });
  await returnToInterruptedPayment('ana');
  expect(openPaymentReturn).not.toHaveBeenCalled();
  await returnToInterruptedPayment('mia');
  await returnToInterruptedPayment('mia');
  expect(openPaymentReturn).toHaveBeenCalledTimes(1);
});
