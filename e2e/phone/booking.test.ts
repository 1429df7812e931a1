/*
 * Pays for bookings in the phone app while the payment is closed, misreported, interrupted by a
 * restart or sent to the background. Every test starts at the last step of the wizard. The payment
 * tests end with one paid order, which shows that no interruption leads to a second one. How the
 * payer behaves is queued before the payment starts.
 */
import { newOrders, theOnePaidOrder } from '../booking/newOrders';
import { reachLastStep } from './support/reachLastStep';
import { expect, test } from './support/test';

const PAID = 'Paid, waiting for coach confirmation';
const CARD_AGAIN = 'Open secure card payment again';

test('the card sheet puts the app in the background, can be closed, and pays', async ({
  phone,
  backend,
}) => {
  const { payer, presented } = phone.native.stripe;
  await reachLastStep(phone);
  // Applies to the first card sheet. Nothing is queued for the second one, which is simply paid.
  payer.push('leave');
  await phone.tap('Confirm and pay');
  await phone.see('Card payment was not completed');
  await phone.tap(CARD_AGAIN);
  await phone.see(PAID);

  const order = await theOnePaidOrder(backend);
  expect(presented.at(-1)).toMatchObject({
    merchantDisplayName: 'Tarnova',
    paymentMethodOrder: ['card'],
    primaryButtonLabel: 'Pay by card · ¥45,000',
  });
  // Two requests, one for each sheet: the app received the result of the closed one on its return.
  expect(await backend.calls(`/api/mobile/orders/${order.id}/card-intent`)).toHaveLength(2);
});

test('a charge that the sheet reports as failed is found', async ({ phone, backend }) => {
  const { payer, presented } = phone.native.stripe;
  await reachLastStep(phone);
  payer.push('payByIcon');
  await phone.tap('Confirm and pay');
  await phone.see(PAID);
  await theOnePaidOrder(backend);
  // One sheet is enough: the app finds the charge on its own and does not ask for the money again.
  expect(presented).toHaveLength(1);
});

for (const channel of [/card$/i, /Alipay$/]) {
  test(`after the app was closed during a payment by ${channel}, it opens the result`, async ({
    phone,
    backend,
  }) => {
    await reachLastStep(phone);
    await phone.tap(channel);
    phone.native.stripe.payer.push('payAndStay');
    await phone.tap('Confirm and pay');
    // The restart has to wait until the server has the charge. Before the order exists the value
    // is undefined, and the check is repeated.
    await expect.poll(async () => (await newOrders(backend))[0]?.charges).toHaveLength(1);
    await phone.restart();
    await phone.see(PAID);
    await theOnePaidOrder(backend);
  });
}

test('after the app was closed during an unpaid payment, the order can be paid', async ({
  phone,
  backend,
}) => {
  const { payer, presented } = phone.native.stripe;
  await reachLastStep(phone);
  payer.push('stay');
  await phone.tap('Confirm and pay');
  // Restarting before the sheet is open would not interrupt a payment.
  await phone.until('the card sheet', () => presented.length > 0);
  await phone.restart();
  await phone.tap('View order status');
  await phone.tap(/^Pay now/);
  await phone.tap('Pay by card');
  await phone.see(PAID);
  await theOnePaidOrder(backend);
});

test('the back action leads back step by step, and keeps what was chosen', async ({ phone }) => {
  await reachLastStep(phone);
  await phone.back();
  await phone.control('Review booking');
  await phone.back();
  await phone.see('1 selected · 3h');
  await phone.back();
  await phone.see('Confirm lesson details');
  // Going forward again takes no new choices, which shows that day, time and details were kept.
  await phone.tap('Next');
  await phone.tap('Next');
  await phone.tap('Review booking');
  await phone.tap('Confirm and continue to payment');
  await phone.see('Checkout is expected to charge');
  // Three steps lead from the payment back to the details, and one more leaves the wizard.
  for (let steps = 0; steps < 3; steps += 1) await phone.back();
  await phone.see('Confirm lesson details');
  await phone.back();
  await phone.seeNo('Confirm lesson details');
});

test('a booking that is confirmed while the app is in the background is paid after the return', async ({
  phone,
  backend,
}) => {
  await reachLastStep(phone);
  // The delay leaves a second in which the app can go to the background before the answer arrives.
  await backend.plan({ path: '/api/mobile/booking/confirm', delayMs: 1000 });
  await phone.tap('Confirm and pay');
  await phone.background();
  await expect.poll(() => newOrders(backend)).toHaveLength(1);
  // The order exists by now, but a card sheet must wait until the app is in front again.
  expect(phone.native.stripe.presented).toEqual([]);
  await phone.open();
  await phone.see(PAID);
  await theOnePaidOrder(backend);
});

test('Alipay leads out of the app and back to the result', async ({ phone, backend }) => {
  await reachLastStep(phone);
  await phone.tap(/Alipay$/);
  await phone.tap('Confirm and pay');
  await phone.see(PAID);
  // The order has to record the channel that was really used, not the card.
  expect((await theOnePaidOrder(backend)).charges[0]?.channel).toBe('alipay');
});
