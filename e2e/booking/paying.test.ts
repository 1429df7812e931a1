/*
 * Follows a booking's payment through the in-app sheet, Alipay, the checkout page and the result
 * page, with declines, delays and outages. Tests steer it by the outcome they choose on the sheet
 * and by the settings of the backend's payment service. Two clocks matter: the backend's decides
 * when a charge settles or a reservation ends, and the page's decides when the app asks again. The
 * app learns the result from the return status, so many tests move one clock and then wait for a
 * heading. Tests that end in a payment check that one order carries one charge.
 */
import type { Page } from '@playwright/test';

import { people } from '../../local-backend/data/people';
import { sampleOrderId } from '../../local-backend/data/sampleOrderIds';
import { MINUTE_MS, SECOND_MS } from '../../src/domain/durations';
import {
  chooseTestPayment,
  type BookingRequest,
  fillWizard,
  openWizard,
  paidHeading,
  testSheet,
} from '../support/booking';
import { button } from '../support/buttons';
import { setHidden } from '../support/leaving';
import { sendLink } from '../support/links';
import { openSignedIn, signIn } from '../support/signIn';
import { expect, test } from '../support/test';
import { newOrders, theOnePaidOrder } from './newOrders';

const CARD_AGAIN = 'Open secure card payment again';
/**
 * Serves as part of a response's address, as the path whose calls are counted, and as the path of
 * a planned answer.
 */
const RETURN_STATUS = '/api/mobile/payment/return-status';

/**
 * Without `exact`, a name would also match longer headings that contain it, in any case of
 * letters.
 */
const heading = (page: Page, name: string) => page.getByRole('heading', { name, exact: true });

/** Watches the result of a payment until the app no longer expects a charge. */
async function seeUnpaid(page: Page) {
  // Callers may go on to move the page's clock afterwards, which works because it is installed
  // here.
  await page.clock.install();
  // The number of polls before the app gives up is not fixed here, so the whole round is repeated:
  // jump, answer, look.
  await expect(async () => {
    // Only answers count, and the next jump of the clock would abort a slow request.
    const answer = page.waitForResponse((response) => response.url().includes(RETURN_STATUS));
    // The wait for the answer starts before the jump, or a quick answer could be missed. A
    // fast-forward fires each due timer at most once, so a jump does not cause a burst of polls.
    await page.clock.fastForward(30 * SECOND_MS);
    await answer;
    // The short timeout ends a round soon, so that the next jump can follow while the heading has
    // not appeared.
    await expect(heading(page, 'Payment not completed')).toBeVisible({ timeout: 500 });
  }).toPass();
}

/**
 * Stops at the press, so the caller decides what happens next. Settings of the payment service,
 * and the wait for a new page, have to be in place before this call.
 */
async function confirmBooking(page: Page, request?: BookingRequest) {
  await openWizard(page);
  await fillWizard(page, request);
  await button(page, 'Confirm and pay').click();
}

test('a card pays after it was declined and its sheet was closed', async ({
  page,
  backend,
  picture,
}) => {
  await confirmBooking(page);
  await chooseTestPayment(page, 'decline');
  await expect(page.getByRole('alert')).toContainText('Card payment was not completed');
  await picture('declined');
  await button(page, CARD_AGAIN).click();
  await chooseTestPayment(page, 'cancel');
  await expect(page.getByRole('alert')).toContainText('Card payment was not completed');
  // Neither the declined nor the closed attempt may leave a charge. The last check would count it
  // as a second one.
  expect((await newOrders(backend))[0]?.charges).toEqual([]);

  await button(page, CARD_AGAIN).click();
  await chooseTestPayment(page);
  await expect(paidHeading(page)).toBeVisible();
  await theOnePaidOrder(backend);
});

test('whoever leaves Alipay without paying can pay by card from the result page', async ({
  page,
  backend,
  picture,
}) => {
  await confirmBooking(page, { channel: 'alipay' });
  await chooseTestPayment(page, 'cancel');
  // Coming back from Alipay does not tell the app whether money was taken, so it asks the backend
  // before it offers another way to pay.
  await expect(heading(page, 'Confirming payment result')).toBeVisible();
  await picture('left');
  await seeUnpaid(page);
  await picture('unpaid');
  await button(page, 'Pay by card in app').click();
  await chooseTestPayment(page, 'decline');
  await expect(page.getByText(/^Card payment was not completed/)).toBeVisible();
  await picture('declined');

  // Set after the declined attempt, so it affects just the next one: the charge is accepted, but
  // settles a minute later.
  await backend.setPaymentService({ settlesAfterMs: MINUTE_MS });
  await button(page, 'Pay by card in app').click();
  await chooseTestPayment(page);
  await expect(heading(page, 'Confirming payment result')).toBeVisible();
  await picture('confirming');
  // Moving the backend's clock settles the charge; the page has to find that out by itself.
  await backend.moveClock({ aheadMs: MINUTE_MS });
  await expect(paidHeading(page)).toBeVisible();
  // The order was confirmed for Alipay, so the channel has to come from the charge that succeeded.
  expect((await theOnePaidOrder(backend)).charges[0]?.channel).toBe('credit_card');
});

test('after Alipay fails, the order is paid on the checkout page', async ({
  page,
  backend,
  picture,
  watch,
}) => {
  await confirmBooking(page, { channel: 'alipay' });
  await chooseTestPayment(page, 'decline');
  await expect(page.getByRole('alert')).toContainText('We could not open Alipay');
  await picture('failed');

  // The wait starts before the press and is awaited after it, since the page could open before a
  // later wait begins.
  const opened = page.context().waitForEvent('page');
  await button(page, 'Continue in secure payment page').click();
  const checkout = await opened;
  watch(checkout);
  await expect(heading(page, 'Confirming payment result')).toBeVisible();
  await expect(heading(checkout, 'Test checkout')).toBeVisible();
  await picture('checkout page', checkout);
  await button(checkout, 'Pay').click();
  await expect(paidHeading(checkout)).toBeVisible();
  // The payment was made on the other page, so this one can know of it only through the backend.
  await expect(paidHeading(page)).toBeVisible();
  await theOnePaidOrder(backend);
});

test('an order is paid on a second checkout page after the first one declines', async ({
  page,
  backend,
}) => {
  await backend.setPaymentService({ takes: 'checkoutOnly' });
  // With this setting the confirmation opens the checkout page without a sheet, so the wait has to
  // start before the booking.
  const opened = page.context().waitForEvent('page');
  await confirmBooking(page);
  const first = await opened;
  await expect(button(page, 'Open payment page again')).toBeVisible();
  await button(first, 'Be declined').click();

  // The first promise is already settled, so the second page needs a wait of its own. The button
  // that opens it is on the first checkout page, but both share one context.
  const reopened = page.context().waitForEvent('page');
  await button(first, 'Retry payment').click();
  const second = await reopened;
  await button(second, 'Pay').click();
  await expect(paidHeading(second)).toBeVisible();
  await theOnePaidOrder(backend);
});

/** Switches to another app and back, without a link. */
async function switchApps(page: Page) {
  // The app looks for the result when it becomes visible again, so the change from hidden to
  // visible matters, not the time spent away.
  await setHidden(page, true);
  await setHidden(page, false);
}

test('the app shows "Paid" when the user returns from the checkout page without its link', async ({
  page,
  backend,
}) => {
  await backend.setPaymentService({ takes: 'checkoutOnly' });
  const opened = page.context().waitForEvent('page');
  await confirmBooking(page);
  const checkout = await opened;
  // A first return before paying shows that coming back is not itself taken for a payment.
  await switchApps(page);
  await expect(button(page, 'Open payment page again')).toBeVisible();
  await button(checkout, 'Pay').click();
  await expect(paidHeading(checkout)).toBeVisible();
  // Closing the page instead of following its way back leaves the next return as the sole sign to
  // the app.
  await checkout.close();
  await switchApps(page);
  await expect(paidHeading(page)).toBeVisible();
  await theOnePaidOrder(backend);
});

test('the result page also detects a payment on a checkout page that it opened', async ({
  page,
  backend,
}) => {
  await confirmBooking(page, { channel: 'alipay' });
  await chooseTestPayment(page, 'cancel');
  // The result page has to give up first, since it offers to retry just then.
  await seeUnpaid(page);
  const opened = page.context().waitForEvent('page');
  await button(page, 'Retry payment').click();
  const checkout = await opened;
  await switchApps(page);
  // Once a checkout page has been opened, a charge is possible again, so the page returns from
  // "not completed" to confirming.
  await expect(heading(page, 'Confirming payment result')).toBeVisible();
  await button(checkout, 'Pay').click();
  await expect(paidHeading(checkout)).toBeVisible();
  await checkout.close();
  await switchApps(page);
  await expect(paidHeading(page)).toBeVisible();
  await theOnePaidOrder(backend);
});

test('while a charge is processing, the app does not offer to pay again', async ({
  page,
  backend,
  picture,
}) => {
  await backend.setPaymentService({ settlesAfterMs: MINUTE_MS });
  await confirmBooking(page);
  await chooseTestPayment(page);
  await expect(heading(page, 'Confirming payment result')).toBeVisible();
  // Leaving the result must not lead to a page where the same order could be paid a second time.
  await page.getByRole('tab', { name: 'Search' }).click();
  await expect(heading(page, 'Confirming payment result')).toBeVisible();
  await expect(button(page, CARD_AGAIN)).toBeHidden();
  await picture('left');
  await backend.moveClock({ aheadMs: MINUTE_MS });
  await switchApps(page);
  await expect(paidHeading(page)).toBeVisible();
  await page.getByRole('tab', { name: 'Search' }).click();
  await expect(heading(page, 'Complete your payment')).toBeHidden();
  await theOnePaidOrder(backend);
});

test('the result page of a cancelled or refunded order opens the order', async ({
  page,
  backend,
}) => {
  await confirmBooking(page, { channel: 'alipay' });
  await chooseTestPayment(page, 'cancel');
  await seeUnpaid(page);
  // A reservation lasts 45 minutes, so 46 end it. The jump of the page's clock then triggers the
  // poll that notices.
  await backend.moveClock({ aheadMs: 46 * MINUTE_MS });
  await page.clock.fastForward(30 * SECOND_MS);
  await expect(heading(page, 'Cancelled')).toBeVisible();

  const refunded = sampleOrderId('refunded');
  // The link claims success, but the heading has to follow the order's own status.
  await sendLink(page, `tarnova://pay/return?order_id=${refunded}&result=success`);
  await expect(heading(page, 'Refunded')).toBeVisible();
  await expect(page.getByText(/^Paid/)).toHaveCount(0);
});

test('a charge that takes longer than the reservation is found when the user returns to the page', async ({
  page,
  backend,
}) => {
  await page.clock.install();
  // The charge settles after 60 minutes, later than the 45 of the reservation, and must still
  // count as paid.
  await backend.setPaymentService({ settlesAfterMs: 60 * MINUTE_MS });
  await confirmBooking(page);
  await chooseTestPayment(page);
  await expect(page.getByText(people.coach.name, { exact: true })).toBeVisible();
  await expect(heading(page, 'Confirming payment result')).toBeVisible();

  await setHidden(page, true);
  // Counted once the page is hidden, so that a poll sent before does not spoil the comparison.
  const polls = (await backend.calls(RETURN_STATUS)).length;
  await backend.moveClock({ aheadMs: 61 * MINUTE_MS });
  // A jump of 30 seconds is enough for a poll on a visible page, so two minutes without one show
  // that a hidden page does not ask.
  await page.clock.fastForward(2 * MINUTE_MS);
  expect(await backend.calls(RETURN_STATUS)).toHaveLength(polls);
  await setHidden(page, false);
  await expect(paidHeading(page)).toBeVisible();
  await theOnePaidOrder(backend);
});

test('while the payment service is down, the times are reserved, and can be paid for afterwards', async ({
  page,
  backend,
  picture,
}) => {
  // The order is made even though no payment can start, which is why its times are reserved and
  // the full 45 minutes remain.
  await backend.setPaymentService({ takes: 'nothing' });
  await confirmBooking(page);
  await expect(page.getByText(/^Reserved, not paid/)).toBeVisible();
  await expect(page.getByText(/45 min remaining$/)).toBeVisible();
  await expect(page.getByRole('alert')).toBeVisible();
  await picture('reserved');

  await backend.setPaymentService({ takes: 'everything' });
  await button(page, CARD_AGAIN).click();
  await chooseTestPayment(page);
  await expect(paidHeading(page)).toBeVisible();
  await theOnePaidOrder(backend);
});

test('an unpaid order expires, releases its time and points, and cannot be paid', async ({
  page,
  backend,
  expectedErrors,
}) => {
  // The late payment below is refused with this status.
  expectedErrors.push(/status of 409/);
  // Needs an open wizard. It reads the balance before all points are used, and waits for the sheet
  // so that the order exists when the clock is moved.
  const bookWithAllPoints = async () => {
    await fillWizard(page);
    const balance = await page.getByText(/ in account/).innerText();
    await button(page, /^Max \d+$/).click();
    await button(page, 'Confirm and pay').click();
    await expect(testSheet(page)).toBeVisible();
    return balance;
  };
  await openWizard(page);
  const balance = await bookWithAllPoints();
  await backend.moveClock({ aheadMs: 46 * MINUTE_MS });
  // The sheet was opened while the order could still be paid, but is used a minute after the
  // reservation ended.
  await chooseTestPayment(page);
  await expect(heading(page, 'Cancelled')).toBeVisible();

  await openWizard(page);
  // The same text as before the first booking means that the points of the expired order were
  // returned.
  expect(await bookWithAllPoints()).toBe(balance);
  const [expired, next] = await newOrders(backend);
  expect(expired).toMatchObject({ status: 'cancelled', charges: [] });
  // The second booking got the very same slots, so the expired order had released them.
  expect(next?.slots.map(({ id }) => id)).toEqual(expired?.slots.map(({ id }) => id));
});

test('a link that claims success for an unpaid order never shows "Paid"', async ({
  page,
  picture,
}) => {
  const unpaid = sampleOrderId('unpaid');
  await page.goto(`/orders/${unpaid}/success?paymentStatus=paid&status=paid`);
  await signIn(page, people.learner);
  await expect(heading(page, 'Payment not completed')).toBeVisible();
  await expect(page.getByText(/^Paid/)).toHaveCount(0);
  await picture('unpaid');

  // An order that really is paid shows "Paid" on this page. The link that follows must replace
  // that result and not inherit it.
  await page.goto(`/app/payment/return?order_id=${sampleOrderId('awaitingCoach')}`);
  await expect(paidHeading(page)).toBeVisible();
  await sendLink(page, `tarnova://pay/return?order_id=${unpaid}&result=success`);
  await expect(heading(page, 'Confirming payment result')).toBeVisible();
  await seeUnpaid(page);
  await expect(paidHeading(page)).toBeHidden();
});

test('the success page shows a paid order to its owner only', async ({ page, picture }) => {
  const orderId = sampleOrderId('awaitingCoach');
  await openSignedIn(page, people.learner, `/orders/${orderId}/success`);
  await expect(page.getByText('Paid · waiting for coach confirmation')).toBeVisible();
  await expect(page.getByText(people.coach.name, { exact: true })).toBeVisible();
  await picture('paid');

  // The claim in the link does not help: someone else's order gives an error, not a status.
  await openSignedIn(page, people.admin, `/app/payment/return?order_id=${orderId}&result=success`);
  await expect(page.getByText(/^We could not refresh the latest status/)).toBeVisible();
  await picture('unknown');
});

test('the result of a top-up names the reschedule, and a failed one is paid from its order', async ({
  page,
  backend,
}) => {
  const orderId = sampleOrderId('awaitingTopup');
  const open = async (paymentStatus: string) => {
    const body = { paymentStatus, orderId, paymentPurpose: 'reschedule_topup' };
    // A failed payment may be asked about repeatedly, so its answer is planned nine times;
    // otherwise a later poll would get the backend's real one.
    const times = paymentStatus === 'paid' ? 1 : 9;
    await backend.plan({ path: RETURN_STATUS, times, respond: { status: 200, body } });
    // The link carries just a session, so the app can learn the order and the purpose only from
    // the planned answer.
    const link = `/pay/return?session_id=session&result=${paymentStatus}`;
    await openSignedIn(page, people.learner, link);
  };
  await open('paid');
  await expect(heading(page, 'Reschedule confirmed')).toBeVisible();
  await open('failed');
  await expect(heading(page, 'Payment not completed')).toBeVisible();
  // A top-up is not paid from this page; the way to it leads through the order.
  await expect(button(page, 'Pay by card in app')).toBeHidden();
  await button(page, 'View order').click();
  await expect(heading(page, 'Payment not completed')).toBeHidden();
  await expect(page.getByText(people.coach.name).first()).toBeVisible();
});
