/*
 * Checks that opening a page or Alipay waits until the app is active. Each case starts in the
 * background, confirms that nothing has opened, then reports the return.
 */
import * as stripe from '@stripe/stripe-react-native/lib/module/functions';
import { AppState, type AppStateStatus, Linking } from 'react-native';

import { openUrl } from './openUrl';
import { confirmAlipayPayment } from './payment/paymentSdk';

const openURL = jest.spyOn(Linking, 'openURL').mockResolvedValue(true);

test.each([
  ['a page', openURL, () => openUrl('https://tarnova.example/checkout')],
  ['Alipay', jest.mocked(stripe.confirmPayment), () => confirmAlipayPayment('secret')],
])('opens %s only when the app is in the foreground again', async (_name, opened, open) => {
  // Holds the listener that the code under test registers, so the test can report a state itself.
  let reportState: (state: AppStateStatus) => void = () => undefined;
  jest.spyOn(AppState, 'addEventListener').mockImplementation((_, listener) => {
    reportState = listener;
    return { remove: jest.fn() };
  });
  AppState.currentState = 'background';

  const opening = open();
  // Lets pending promise callbacks run first; otherwise a call made too early could go unnoticed.
  await new Promise(setImmediate);
  expect(opened).not.toHaveBeenCalled();

  reportState('active');
  await opening;
  expect(opened).toHaveBeenCalledTimes(1);
});
