/*
 * Runs the booking wizard through things that go wrong: lost requests and responses, late server
 * errors, double presses, a reload, a taken time and an expired quote. A test arranges its mishap
 * on the backend first, because a plan has to be in place before the press whose request it should
 * hit. It then acts through the page and finally asks the backend what really happened, by
 * counting calls or reading the new orders. The aim throughout is that a mishap leads neither to a
 * second order nor to a second charge.
 */
import type { Locator, Page } from '@playwright/test';

import { people } from '../../local-backend/data/people';
import { MINUTE_MS } from '../../src/domain/durations';
import {
  agreeAndContinue,
  chooseTestPayment,
  bookAndPay,
  chooseTime,
  fillWizard,
  freeTimes,
  leaveDetails,
  openWizard,
  paidHeading,
  testSheet,
  turnMonths,
} from '../support/booking';
import { button, press } from '../support/buttons';
import { sendLink } from '../support/links';
import { expectStatus, sheet, tickAll } from '../support/orderPage';
import { signIn } from '../support/signIn';
import { expect, test } from '../support/test';
import { newOrders, theOnePaidOrder } from './newOrders';

const BOOKING = '/api/mobile/booking';
/**
 * Where this call alone fails, the app still reaches the payment. The network alert appears in the
 * tests that lose OPERATION twice as well, so both plans are needed to see it.
 */
const CONFIRM = `${BOOKING}/confirm`;
const OPERATION = `${BOOKING}/operation`;
const NETWORK_TEXT = 'Network connection is unstable';

// Dropped requests and responses show up in the browser as net::ERR_ messages. Tests that plan a
// 500 push a further pattern of their own.
test.beforeEach(({ expectedErrors }) => {
  expectedErrors.push(/net::ERR_/);
});

/** Presses twice before the app can re-render. */
async function pressTwice(control: Locator) {
  // A scripted click does not wait as Playwright's own does, and on a disabled button it does
  // nothing, so the wait has to come first.
  await expect(control).toBeEnabled();
  // Both clicks run in one synchronous script. Two Playwright clicks would be separate round
  // trips, with time for the button to be disabled in between.
  await control.evaluate((element: HTMLElement) => [element.click(), element.click()]);
}

async function pay(page: Page) {
  await chooseTestPayment(page);
  await expect(paidHeading(page)).toBeVisible();
}

/** Goes from the time step to the confirmation. */
async function confirmTime(page: Page, nthDay: number) {
  // Expects the wizard on its time step and stops right after the last press, because callers
  // expect different outcomes: a payment, or the earlier order.
  await chooseTime(page, nthDay);
  await button(page, 'Next').click();
  await agreeAndContinue(page);
  await button(page, 'Confirm and pay').click();
}

test('a double press confirms the booking once and opens one card sheet', async ({
  page,
  backend,
}) => {
  await openWizard(page);
  await fillWizard(page);
  await pressTwice(button(page, 'Confirm and pay'));
  await chooseTestPayment(page, 'cancel');
  await pressTwice(button(page, 'Open secure card payment again'));
  await pay(page);

  // If the double press had opened two sheets, the second would still be here after the first was
  // paid.
  await expect(testSheet(page)).toBeHidden();
  const { id } = await theOnePaidOrder(backend);
  expect(await backend.calls(CONFIRM)).toHaveLength(1);
  // One intent belongs to the sheet that was cancelled and one to the sheet that was opened again.
  // A double press that got through would add a third.
  expect(await backend.calls(`/api/mobile/orders/${id}/card-intent`)).toHaveLength(2);
});

/**
 * The request is carried out and just its answer becomes a 500. That is why a booking can be paid
 * below although CONFIRM was called once and seemed to fail.
 */
const FAILED_AFTERWARDS = { respondAfter: { status: 500, body: { error: 'internal_error' } } };

// Each row pairs a channel with the button that reopens its payment and with one kind of mishap.
// `as const` keeps 'response' a literal type, so that the row can be spread into a plan.
for (const [channel, again, mishap] of [
  ['credit_card', 'Open secure card payment again', { lose: 'response' }],
  ['alipay', 'Open Alipay app payment again', FAILED_AFTERWARDS],
] as const) {
  test(`a booking by ${channel} is paid once, although both responses are ${JSON.stringify(mishap)}`, async ({
    page,
    backend,
    expectedErrors,
  }) => {
    expectedErrors.push(/status of 500/);
    await openWizard(page);
    await fillWizard(page, { channel });
    await backend.plan({ path: CONFIRM, ...mishap });
    // The order has no id yet, so a wildcard stands for it. The method keeps reads of the order
    // from matching. This second mishap hits the start of the payment, which is why the test has
    // to press `again`.
    await backend.plan({ path: '/api/mobile/orders/*', method: 'POST', ...mishap });
    await button(page, 'Confirm and pay').click();
    await button(page, again).click();
    await pay(page);
    expect((await theOnePaidOrder(backend)).charges[0]?.channel).toBe(channel);
    // The app found the order that the failed answer hid, without confirming again.
    expect(await backend.calls(CONFIRM)).toHaveLength(1);
  });
}

for (const mishap of [{ lose: 'response' } as const, FAILED_AFTERWARDS]) {
  test(`a confirmation can be repeated after ${JSON.stringify(mishap)}`, async ({
    page,
    backend,
    expectedErrors,
  }) => {
    expectedErrors.push(/status of 500/);
    await openWizard(page);
    await fillWizard(page);
    await backend.plan({ path: CONFIRM, ...mishap });
    // With these calls lost too, the app cannot learn what became of the booking and shows the
    // alert. Retry must then lead to the order that already exists; a second one would fail the
    // last check.
    await backend.plan({ path: OPERATION, lose: 'request', times: 2 });
    await button(page, 'Confirm and pay').click();
    await expect(page.getByRole('alert')).toContainText(NETWORK_TEXT);
    await button(page, 'Retry').click();
    await pay(page);
    await theOnePaidOrder(backend);
  });
}

test('after a lost response and a restart, another time can be booked only once the first order is paid', async ({
  page,
  backend,
  picture,
}) => {
  await openWizard(page);
  await fillWizard(page);
  await backend.plan({ path: CONFIRM, lose: 'response' });
  await backend.plan({ path: OPERATION, lose: 'request', times: 2 });
  await button(page, 'Confirm and pay').click();
  await expect(page.getByRole('alert')).toContainText(NETWORK_TEXT);
  // The backend already holds this order, as the response was lost and not the request. The app
  // does not know it yet.
  const [first] = await newOrders(backend);
  // The draft must be saved before the reload, or there would be nothing to resume. The values in
  // localStorage are strings, so stringifying them again escapes their quotes: "step":3 turns into
  // \"step\":3, which is what the literal spells.
  await page.waitForFunction(() => JSON.stringify(localStorage).includes('\\"step\\":3'));

  await page.reload();
  // A different day is chosen, yet the app opens the earlier order. The list compared below shows
  // that nothing was added and that the first order is unchanged.
  await confirmTime(page, 3);
  await expectStatus(page, 'Awaiting payment');
  await picture('earlier order');
  await expect(testSheet(page)).toBeHidden();
  expect(await newOrders(backend)).toEqual([first]);
  await page.getByRole('tab', { name: 'Search' }).click();
  // The toast with the same text may still be visible.
  await expect(page.getByText(/^You already have a booking with this coach/).first()).toBeVisible();
  await picture('link to the earlier order');

  await button(page, 'View order').click();
  await press(page, /^Pay now/);
  await press(page, 'Pay by card');
  await pay(page);
  await openWizard(page);
  await confirmTime(page, 3);
  await pay(page);
  // Relies on the backend listing the earlier order first. An empty rest proves that there are no
  // more than two.
  const [, second, ...others] = await newOrders(backend);
  expect(others).toEqual([]);
  expect(second?.slots).not.toEqual(first?.slots);
  // This also fails if there is no second order, whereas the comparison of the slots would pass
  // with undefined.
  expect(second?.charges).toHaveLength(1);
});

test('who leaves a payment finds the unpaid order when booking again, and the search once it is cancelled', async ({
  page,
  backend,
  picture,
}) => {
  // Locators are looked up anew at each use, so both can be defined before the page is opened.
  const notice = page.getByText(/^You already have a booking with this coach/);
  const search = page.getByRole('tab', { name: 'Search' });
  await page.goto(`/coaches/${people.coach.id}`);
  await press(page, 'Book lesson');
  await signIn(page, people.learner);
  await fillWizard(page);
  await press(page, 'Confirm and pay');
  await chooseTestPayment(page, 'cancel');
  await press(page, 'Back');
  await press(page, 'Book lesson');
  await expect(notice).toBeVisible();
  await picture('unpaid order');
  // It is only a hint.
  await fillWizard(page);
  await press(page, 'Confirm and pay');
  await chooseTestPayment(page, 'cancel');

  // Booking went on in spite of the notice, so there are two unpaid orders now, and index 1 is the
  // later one.
  const second = (await newOrders(backend))[1];
  await sendLink(page, `tarnova://app/orders/${second?.id}`);
  await press(page, 'Cancel booking');
  await tickAll(page, 1);
  // The page has a button of the same name, which opened this sheet, so the search is limited to
  // the sheet.
  await press(sheet(page), 'Cancel booking');
  await expectStatus(page, 'Cancelled');
  await search.click();
  await expect(page.getByRole('heading', { name: /^Where would you like/ })).toBeVisible();
});

test('a learner who leaves the wizard while the booking is being confirmed gets to its order', async ({
  page,
  backend,
}) => {
  await openWizard(page);
  await fillWizard(page);
  // The delay keeps the confirmation open while the tab is pressed. A quick answer could arrive
  // first, and then nobody would have left the wizard in time.
  await backend.plan({ path: CONFIRM, delayMs: 1500 });
  await button(page, 'Confirm and pay').click();
  await page.getByRole('tab', { name: 'Saved' }).click();
  await expectStatus(page, 'Awaiting payment');
  await expect(testSheet(page)).toBeHidden();
  expect(await newOrders(backend)).toHaveLength(1);
});

test('after a lost request, another time can be booked', async ({ page, backend }) => {
  await openWizard(page);
  await fillWizard(page);
  // The backend never sees this confirmation, so no order exists and the app can offer another
  // time instead of an order to pay.
  await backend.plan({ path: CONFIRM, lose: 'request' });
  await button(page, 'Confirm and pay').click();
  await button(page, 'Choose another time').click();
  // Selected times add up across days, so the first one would otherwise be booked along with the
  // new one.
  await freeTimes(page).first().uncheck();
  await confirmTime(page, 3);
  await pay(page);

  const { slots } = await theOnePaidOrder(backend);
  // The last quote must be for exactly the booked slots, in the same order, so the price shown
  // belongs to the new time.
  expect(await backend.lastBody('POST', `${BOOKING}/preview`)).toMatchObject({
    slotIds: slots.map(({ id }) => id),
  });
});

test('a time that another learner takes first is no longer offered', async ({
  page,
  backend,
  picture,
  secondPerson,
}) => {
  await openWizard(page);
  await fillWizard(page);
  const path = `/booking/${people.coach.id}`;
  // The other learner finishes while this page still holds its earlier selection, which is stale
  // by the time it is confirmed.
  await bookAndPay(await secondPerson(people.secondLearner, { path }));

  await button(page, 'Confirm and pay').click();
  await expect(page.getByText(/Please choose a lesson time again/)).toBeVisible();
  // While days are loading, the list of times may be empty, and the next check would pass without
  // proving anything.
  await expect(page.getByRole('button', { name: /, Loading$/ })).toHaveCount(0);
  // The array form accepts a list of any length; a plain string would demand exactly one element.
  await expect(freeTimes(page)).not.toContainText(['09:00']);
  await expect(button(page, 'Next')).toBeDisabled();
  await picture('taken');
  await confirmTime(page, 1);
  await pay(page);
  await theOnePaidOrder(backend);
});

test('a quote that expires on the last step is renewed, and needs a new confirmation', async ({
  page,
  backend,
}) => {
  // Installed before the app loads, so that its dates and timers use this clock from the start.
  await page.clock.install();
  await openWizard(page);
  await fillWizard(page);
  const aheadMs = 11 * MINUTE_MS;

  // First, the quote expires only by the server's clock, then also by the device's.
  await backend.moveClock({ aheadMs });
  await button(page, 'Confirm and pay').click();
  await expect(page.getByRole('alert')).toContainText('Review the updated total');
  await expect(button(page, 'Confirm and pay')).toBeEnabled();
  // The device gets the time that the backend has just moved to. The app now notices the expiry
  // itself and renews the quote without trying to confirm.
  await page.clock.setSystemTime(await backend.moveClock({ aheadMs }));
  await button(page, 'Confirm and pay').click();
  // One quote came from filling the wizard, one after the backend's refusal and one from this
  // press, which makes 3. CONFIRM stays at 1, the refused call.
  await expect.poll(() => backend.calls(`${BOOKING}/preview`)).toHaveLength(3);
  await expect(button(page, 'Confirm and pay')).toBeEnabled();
  expect(await backend.calls(CONFIRM)).toHaveLength(1);

  await button(page, 'Confirm and pay').click();
  await pay(page);
  await theOnePaidOrder(backend);
});

test('a lost connection shows an error with a retry at each step', async ({
  page,
  backend,
  picture,
}) => {
  await page.setViewportSize({ width: 320, height: 640 });
  // One visible error takes two lost calls of init or availability, but a single lost preview.
  // Call this before the step that sends the request.
  const loseNext = (call: string, times = 1) =>
    backend.plan({ path: `${BOOKING}/${call}`, lose: 'request', times });
  const retry = async (label = 'Retry') => {
    await expect(page.getByText(NETWORK_TEXT)).toBeVisible();
    await picture('lost connection');
    await button(page, label).click();
    // The text disappears once the repeated request has got through, so the next step starts from
    // a working page.
    await expect(page.getByText(NETWORK_TEXT)).toBeHidden();
  };
  await page.clock.install();

  await loseNext('init', 2);
  await openWizard(page);
  await retry('Try again');
  await loseNext('availability', 2);
  await leaveDetails(page);
  await retry();
  await turnMonths(page, 2);
  await loseNext('preview');
  await chooseTime(page);
  await retry();
  await button(page, 'Next').click();
  await agreeAndContinue(page);
  // Waits for the current quote. Otherwise the planned loss could hit its request instead of the
  // one that follows the change of points.
  await expect(button(page, 'Confirm and pay')).toBeEnabled();
  await loseNext('preview');
  await button(page, /^Max \d+$/).click();
  await retry();
  await button(page, 'Confirm and pay').click();
  await pay(page);
  await theOnePaidOrder(backend);
});

test('a coach, and a link without a coach, get an explanation instead of the wizard', async ({
  page,
}) => {
  // The wizard's usual sign-in is used, but with a coach's account, so the refusal depends on the
  // account and not on the link.
  await openWizard(page, { learner: people.coachAbroad });
  await expect(page.getByText('Coach accounts cannot book lessons as students.')).toBeVisible();
  await page.goto('/booking');
  await expect(page.getByText(/^Coach information is missing/)).toBeVisible();
});
