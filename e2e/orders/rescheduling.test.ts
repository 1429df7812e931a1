/*
 * Takes an accepted lesson through a request to move it, with the coach on a second page where an
 * answer is needed. One helper places the orders and finds a day to move to, the other opens the
 * sheet and returns that day's times. The tests then cover a paid change, a withdrawn and a
 * declined one, a time lost to another learner, and times that fail to load. Where a request ends
 * in a result, the stored order is checked after the pages.
 */
import type { Page } from '@playwright/test';

import { people } from '../../local-backend/data/people';
import { sampleOrderId } from '../../local-backend/data/sampleOrderIds';
import { MINUTE_MS } from '../../src/domain/durations';
import { chooseTestPayment } from '../support/booking';
import { button, press } from '../support/buttons';
import { callOf, expectStatus, pathOf, sheet, stored, texts } from '../support/orderPage';
import { openSignedIn } from '../support/signIn';
import { expect, test } from '../support/test';
import type { TestBackend } from '../support/TestBackend';

const FREE_DAY = 19;

/** An accepted lesson of three hours, and a later day whose morning and afternoon are free. */
async function lessonWithFreeDay(backend: TestBackend) {
  // This order supplies the exact starts of both times, which the first test compares with the
  // moved lesson. It must no longer hold them when the learner chooses them, so the clock moves on
  // before the lesson itself is placed.
  const { slots } = await backend.placeOrder({
    upTo: 'placed',
    times: [
      [FREE_DAY, 'morning'],
      [FREE_DAY, 'afternoon'],
    ],
  });
  await backend.moveClock({ aheadMs: 46 * MINUTE_MS });
  // The day is read from the afternoon slot in UTC, not taken from FREE_DAY. Without a second slot
  // it becomes NaN, and the search for that day in the sheet then fails instead of picking a wrong
  // one.
  const day = new Date(slots[1]?.start ?? NaN).getUTCDate();
  return { order: await backend.placeOrder({ upTo: 'accepted' }), day, slots };
}

async function chooseDay(page: Page, day: number) {
  await press(page, 'Request reschedule');
  // A day is already selected once the sheet is ready. Clicking earlier could meet a sheet that is
  // still loading.
  await expect(sheet(page).getByRole('radio', { checked: true })).toBeVisible();
  // The non-digit in front keeps day 9 from also matching a name that ends in 19.
  await sheet(page)
    .getByRole('radio', { name: new RegExp(`\\D${day}$`) })
    .click();
  // A locator is evaluated on each use, so it finds the boxes of whichever day is shown at that
  // moment.
  return sheet(page).getByRole('checkbox');
}

test('a more expensive time is approved, and the difference is paid', async ({
  page,
  backend,
  secondPerson,
  picture,
}) => {
  const { order, day, slots } = await lessonWithFreeDay(backend);
  await openSignedIn(page, people.learner, pathOf(order));
  const times = await chooseDay(page, day);
  await expect(button(page, 'Next')).toBeDisabled();
  // The later time is ticked first on purpose: the stored slots are expected in order of time, not
  // of ticking. Two times of three hours against the original three give "6/3h".
  await times.last().check();
  await times.first().check();
  await expect(page.getByText('6/3h')).toBeVisible();
  await picture('times');
  await press(page, 'Next');
  await expect(page.getByText(/^A top-up of ¥[\d,]+ will be required/)).toBeVisible();
  await expect(page.getByText(/^Free cancellation until/)).toBeVisible();
  await picture('change');
  await press(page, 'Send request');
  await expectStatus(page, 'Reschedule pending');

  const coach = await secondPerson(people.coach, { path: pathOf(order) });
  await press(coach, 'Approve reschedule');
  await picture('approving', coach);
  await press(sheet(coach), 'Approve reschedule');
  await expectStatus(coach, 'Awaiting student top-up');
  await expect(coach.getByText('Waiting on: Student')).toBeVisible();

  // The approval was given on the coach's page, so the learner's page is loaded again before the
  // payment button is sought.
  await page.reload();
  await press(page, /^Pay difference US\$/);
  await picture('top-up');
  await press(page, 'Pay by card');
  await chooseTestPayment(page);
  await expectStatus(page, 'Reschedule confirmed');
  await page.goto(pathOf(order));
  await expectStatus(page, 'Confirmed');
  // One move is the limit: the button stays on the page, disabled, and its name carries the
  // reason.
  await expect(button(page, /^Request reschedule\. You have already/)).toBeDisabled();
  const moved = await stored(backend, order);
  expect(moved.slots.map(({ start }) => start)).toEqual(slots.map(({ start }) => start));
  // The first payment and the difference together must equal the new price, so nothing is charged
  // twice or left open.
  expect(moved.charges.reduce((sum, { amount }) => sum + amount, 0)).toBe(moved.price.payable);
});

test('a withdrawn and a declined reschedule leave the original time', async ({
  page,
  backend,
  secondPerson,
  picture,
}) => {
  // Read before anything is pressed, this copy is what the order is compared with at the end.
  const withdrawn = await stored(backend, { id: sampleOrderId('awaitingTopup') });
  await openSignedIn(page, people.learner, pathOf(withdrawn));
  await press(page, 'Keep original time');
  await picture('withdrawing');
  await press(sheet(page), 'Keep original time');
  await expectStatus(page, 'Confirmed');
  const originalTime = /^The new time was not confirmed\. The lesson keeps its original time/;
  // In the viewport, not merely visible: the learner must see the outcome without scrolling.
  await expect(page.getByText(originalTime)).toBeInViewport();

  const declined = await stored(backend, { id: sampleOrderId('reschedulePending') });
  const coach = await secondPerson(people.coach, { path: pathOf(declined) });
  await press(coach, 'Decline reschedule');
  await sheet(coach).getByRole('textbox').fill('I am away that day.');
  await press(sheet(coach), 'Decline reschedule');
  await expectStatus(coach, 'Confirmed');
  await page.goto(pathOf(declined));
  await expect(page.getByText(originalTime)).toBeInViewport();
  await page.getByText('I am away that day.').scrollIntoViewIfNeeded();
  await picture('declined');

  // Slots and price must equal the copies taken at the start. Other fields, such as the status,
  // are free to differ.
  for (const order of [withdrawn, declined]) {
    expect(await stored(backend, order)).toMatchObject({ slots: order.slots, price: order.price });
  }
});

test('a time that was taken meanwhile is refused', async ({ page, backend }) => {
  const { order, day } = await lessonWithFreeDay(backend);
  await openSignedIn(page, people.learner, pathOf(order));
  await (await chooseDay(page, day)).first().check();
  await press(page, 'Next');
  await expect(page.getByText(texts.reschedule.confirmTitle)).toBeVisible();
  // The other learner books after the confirmation step has appeared, so the page still offers a
  // time that is gone and the refusal has to come from the server.
  await backend.placeOrder({ learnerId: people.secondLearner.id, times: [[FREE_DAY, 'morning']] });
  await press(page, 'Send request');
  await expect(sheet(page).getByRole('alert')).toContainText(texts.errors.SLOT_ALREADY_BOOKED);
  // Of the day's two times the afternoon is left, and it is not ticked. The lost choice is
  // dropped, which is why Next is disabled again.
  await expect(sheet(page).getByRole('checkbox', { checked: false })).toHaveCount(1);
  await expect(button(page, 'Next')).toBeDisabled();
  expect((await stored(backend, order)).status).toBe('coach_confirmed');
});

test('times that failed to load can be loaded again in the sheet', async ({
  page,
  backend,
  picture,
}) => {
  const order = await stored(backend, { id: sampleOrderId('confirmed') });
  await openSignedIn(page, people.learner, pathOf(order));
  const path = callOf(order, 'reschedule/availability');
  // The answer has status 200, so the failure has to be recognised from the body. The plan is made
  // before the sheet opens and no longer applies when the times are requested again.
  await backend.plan({ path, respond: { status: 200, body: { ok: false } } });
  await press(page, 'Request reschedule');
  await expect(sheet(page).getByRole('alert')).toContainText(texts.errors.request_failed);
  // The hours come from the order itself and stay readable without the list of times.
  await expect(sheet(page).getByText(`Original order: ${order.price.hours} h`)).toBeVisible();
  await picture('no-times');
  await sheet(page).getByRole('alert').getByRole('button').click();
  await expect(sheet(page).getByRole('checkbox').first()).toBeVisible();
  await expect(sheet(page).getByRole('alert')).toBeHidden();
});
