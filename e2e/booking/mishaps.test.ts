import type { Locator, Page } from '@playwright/test';

import { people } from '../../local-backend/data/people';
import { MINUTE_MS } from '../../src/domain/durations';
import {
  agreeAndContinue,
  answerTestSheet,
  bookAndPay,
  chooseTime,
  fillWizard,
  freeTimes,
  openWizard,
  paidHeading,
  testSheet,
  turnMonths,
} from '../support/booking';
import { button } from '../support/buttons';
import { expect, test } from '../support/test';
import { newOrders, theOnePaidOrder } from './newOrders';

const BOOKING = '/api/mobile/booking';
const CONFIRM = `${BOOKING}/confirm`;
const NETWORK_TEXT = 'Network connection is unstable';

test.beforeEach(({ expectedErrors }) => {
  expectedErrors.push(/net::ERR_/);
});

/** Presses twice before the app can re-render. */
async function pressTwice(control: Locator) {
  await expect(control).toBeEnabled();
  await control.evaluate((element: HTMLElement) => [element.click(), element.click()]);
}

async function pay(page: Page) {
  await answerTestSheet(page);
  await expect(paidHeading(page)).toBeVisible();
}

/** Goes from the time step to the confirmation. */
async function confirmTime(page: Page, nthDay: number) {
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
  await answerTestSheet(page, 'cancel');
  await pressTwice(button(page, 'Open secure card payment again'));
  await pay(page);

  await expect(testSheet(page)).toBeHidden();
  const { id } = await theOnePaidOrder(backend);
  expect(await backend.calls(CONFIRM)).toHaveLength(1);
  expect(await backend.calls(`/api/mobile/orders/${id}/card-intent`)).toHaveLength(2);
});

test('the answers to the confirmation and to the intent are lost', async ({
  page,
  backend,
  picture,
}) => {
  await openWizard(page);
  await fillWizard(page);
  await backend.plan({ path: CONFIRM, lose: 'answer' });
  await button(page, 'Confirm and pay').click();
  await expect(page.getByRole('alert')).toContainText(NETWORK_TEXT);
  await picture('lost answer');

  const [order] = await newOrders(backend);
  await backend.plan({ path: `/api/mobile/orders/${order?.id}/card-intent`, lose: 'answer' });
  await button(page, 'Retry').click();
  await button(page, 'Open secure card payment again').click();
  await pay(page);
  await theOnePaidOrder(backend);
});

test('after a restart the order whose answer was lost answers for any other time', async ({
  page,
  backend,
}) => {
  await openWizard(page);
  await fillWizard(page);
  await backend.plan({ path: CONFIRM, lose: 'answer' });
  await button(page, 'Confirm and pay').click();
  await expect(page.getByRole('alert')).toContainText(NETWORK_TEXT);
  const [first] = await newOrders(backend);
  await page.waitForFunction(() => JSON.stringify(localStorage).includes('\\"step\\":3'));

  await page.reload();
  await confirmTime(page, 3);
  await pay(page);
  expect((await theOnePaidOrder(backend)).slots).toEqual(first?.slots);
});

test('after a lost request, another time can be booked', async ({ page, backend }) => {
  await openWizard(page);
  await fillWizard(page);
  await backend.plan({ path: CONFIRM, lose: 'request' });
  await button(page, 'Confirm and pay').click();
  await button(page, 'Choose another time').click();
  await freeTimes(page).first().uncheck();
  await confirmTime(page, 3);
  await pay(page);

  const { slots } = await theOnePaidOrder(backend);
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
  await bookAndPay(await secondPerson(people.secondLearner, { path }));

  await button(page, 'Confirm and pay').click();
  await expect(page.getByText(/Please choose a lesson time again/)).toBeVisible();
  await expect(page.getByRole('button', { name: /, Loading$/ })).toHaveCount(0);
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
  await page.clock.install();
  await openWizard(page);
  await fillWizard(page);
  const aheadMs = 11 * MINUTE_MS;

  // First, the quote expires only by the server's clock, then also by the device's.
  await backend.moveClock({ aheadMs });
  await button(page, 'Confirm and pay').click();
  await expect(page.getByRole('alert')).toContainText('Review the updated total');
  await expect(button(page, 'Confirm and pay')).toBeEnabled();
  await page.clock.setSystemTime(await backend.moveClock({ aheadMs }));
  await button(page, 'Confirm and pay').click();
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
  const loseNext = (call: string, times = 1) =>
    backend.plan({ path: `${BOOKING}/${call}`, lose: 'request', times });
  const retry = async (label = 'Retry') => {
    await expect(page.getByText(NETWORK_TEXT)).toBeVisible();
    await picture('lost connection');
    // After a read has failed twice, the app gives that part of the server a rest.
    await page.clock.fastForward(MINUTE_MS);
    await button(page, label).click();
    await expect(page.getByText(NETWORK_TEXT)).toBeHidden();
  };
  await page.clock.install();

  await loseNext('init', 2);
  await openWizard(page);
  await retry('Try again');
  await loseNext('availability', 2);
  await button(page, 'Next').click();
  await retry();
  await turnMonths(page, 2);
  await loseNext('preview');
  await chooseTime(page);
  await retry();
  await button(page, 'Next').click();
  await agreeAndContinue(page);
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
  await openWizard(page, { learner: people.coachAbroad });
  await expect(page.getByText('Coach accounts cannot book lessons as students.')).toBeVisible();
  await page.goto('/booking');
  await expect(page.getByText(/^Coach information is missing/)).toBeVisible();
});
