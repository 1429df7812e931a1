/*
 * Follows an order of three lessons on three days, once through a move, a report and a decision,
 * and once through a cancellation. Both tests start from the same accepted order and look at it
 * from the learner's and the coach's side. Time is the driving force in the first one: the
 * server's clock and the pages' clocks are set to points derived from the slots, and every stage
 * builds on the one before, so the steps cannot be reordered.
 */
import type { Page } from '@playwright/test';

import type { Order } from '../../local-backend/data/orders';
import { people } from '../../local-backend/data/people';
import { DAY_MS, HOUR_MS } from '../../src/domain/durations';
import { button, press } from '../support/buttons';
import { expectStatus, pathOf, sheet, stored, texts, tickAll } from '../support/orderPage';
import { openSignedIn } from '../support/signIn';
import { expect, test } from '../support/test';
import type { TestBackend } from '../support/TestBackend';

/**
 * Three afternoons of three hours each make the nine hours that the sheet shows as "9/9h". With no
 * adults at all, the order also shows how a group of children is displayed.
 */
const threeDays = (backend: TestBackend) =>
  backend.placeOrder({
    upTo: 'accepted',
    times: [
      [11, 'afternoon'],
      [12, 'afternoon'],
      [13, 'afternoon'],
    ],
    adults: 0,
    children: 2,
  });

/** Moves the clocks of the server and of the devices, and shows the order as it is then. */
async function goTo(time: number, backend: TestBackend, ...pages: Page[]) {
  // The server goes first. Each page then gets its own clock before it reloads, so that what it
  // fetches and what it calculates belong to the same moment.
  await backend.moveClock({ to: new Date(time).toISOString() });
  for (const page of pages) {
    await page.clock.setSystemTime(time);
    await page.reload();
  }
}

/**
 * UTC keeps the result independent of the time zone of the machine that runs the tests.
 */
const daysOf = ({ slots }: Pick<Order, 'slots'>) =>
  slots.map(({ start }) => new Date(start).getUTCDate());

test('of three days, one is moved and one is reported, and the platform decides', async ({
  page,
  backend,
  secondPerson,
  picture,
}) => {
  // Triples the time limit, as this one test passes through the whole life of an order.
  test.slow();
  const order = await threeDays(backend);
  const [first, second, third] = order.slots;
  if (!first || !second || !third) throw new Error('Three lessons were expected.');
  await openSignedIn(page, people.learner, pathOf(order));
  await expect(page.getByText('0 adults · 2 children')).toBeVisible();

  await press(page, 'Request reschedule');
  await expect(sheet(page).getByText('9/9h')).toBeVisible();
  // All nine hours are still the original ones, so there is nothing to request yet.
  await expect(button(sheet(page), 'Next')).toBeDisabled();
  const givenUp = new Date(second.start).getUTCDate();
  // The word boundary after the number keeps day 1 from matching 12. The name starts with one
  // word, then the day.
  await sheet(page)
    .getByRole('radio', { name: new RegExp(`^\\w+ ${givenUp}\\b`) })
    .click();
  // The ticked box on this day is the lesson's own time. Unticking it leaves six of the nine
  // hours, to be filled from another day.
  await sheet(page).getByRole('checkbox', { checked: true }).uncheck();
  await picture('one given up');
  // The last day that can be selected is taken, which puts the new lesson behind the two that
  // stay.
  const free = sheet(page).getByRole('radio', { disabled: false });
  await free.last().click();
  await sheet(page).getByRole('checkbox').first().check();
  await press(page, 'Next');
  await expect(page.getByText(texts.reschedule.noDiff)).toBeVisible();
  await expect(page.getByText(texts.reschedule.onlyOnce)).toBeVisible();
  await picture('asking');
  await press(page, 'Send request');
  await expectStatus(page, 'Reschedule pending');
  await expect(page.getByText(/^The coach must answer by/)).toBeVisible();
  await picture('asked');

  const coach = await secondPerson(people.coach, { path: pathOf(order) });
  await expect(coach.getByText(/^Approve or decline by/)).toBeVisible();
  await picture('asked the coach', coach);
  await press(coach, 'Approve reschedule');
  await press(sheet(coach), 'Approve reschedule');
  await expectStatus(coach, 'Confirmed');
  const moved = await stored(backend, order);
  // The slots are in order of time: the first day, the untouched third day, then the new one. The
  // code below relies on these positions.
  const [, kept, newDay] = moved.slots;
  // The order of the days does not matter here, and the new day may be any. What counts is that
  // the first and third day are still there.
  expect(daysOf(moved)).toEqual(expect.arrayContaining([...daysOf({ slots: [first, third] })]));
  expect(moved.price).toEqual(order.price);
  if (!kept || !newDay) throw new Error('Three lessons were expected.');

  // One lesson is over and two are to come, so a problem can be reported while completion cannot
  // be confirmed yet.
  await goTo(first.end + HOUR_MS, backend, page, coach);
  await expect(page.getByText(texts.desc.descLessonsRemain)).toBeVisible();
  await expect(button(page, 'Report a problem')).toBeVisible();
  await expect(button(page, 'Confirm completion')).toBeHidden();
  await picture('after the first day');
  await expect(coach.getByText(texts.desc.descClassInProgressCoach)).toBeVisible();
  await expect(coach.getByText(texts.detail.coachPanelReadyDesc)).toBeHidden();
  await picture('after the first day, the coach', coach);

  await goTo(kept.end, backend, page);
  await press(page, 'Report a problem');
  await sheet(page).getByRole('textbox').fill('The slopes were closed today.');
  await press(page, 'Send report');
  await expectStatus(page, 'Under dispute');
  // The coach's page is brought to the same time separately, after the report was sent, so that
  // its reload already shows the dispute.
  await coach.clock.setSystemTime(kept.end);
  await coach.reload();
  await expect(coach.getByText(/our team decides/)).toBeVisible();
  await press(coach, 'Agree and refund');
  await expect(sheet(coach).getByText(texts.coach.disputeAgreeDesc)).toBeVisible();
  // Agreeing would return the full price, although the first lesson's day has passed. The amount
  // is formatted like the page's, with 45000 written as 45,000.
  await expect(sheet(coach)).toContainText(`¥${order.price.payable.toLocaleString('en')}`);
  await picture('refunding everything', coach);
  // Leaves the sheet without agreeing, so the dispute stays open for the platform to decide.
  await press(coach, 'Go back');

  await goTo(kept.end + 2 * DAY_MS + HOUR_MS, backend, page, coach);
  for (const side of [page, coach]) {
    await expect(side.getByText(texts.detail.disputeUnderReviewHint)).toBeVisible();
  }
  // Decides the dispute in the coach's favour. The order then goes on with its remaining lesson.
  await backend.post(`orders/${order.id}/pay`);
  await page.reload();
  await expect(page.getByText(texts.desc.descLessonsRemain)).toBeVisible();
  await picture('decided for the coach');
  // Nobody has confirmed completion in this test: three days after the last lesson the order
  // counts as completed by itself.
  await goTo(newDay.end + 3 * DAY_MS, backend, page, coach);
  await expect(page.getByText(texts.desc.descCompleted)).toBeVisible();
  await expect(coach.getByText(texts.desc.descCompletedCoach)).toBeVisible();
  await picture('completed, the coach', coach);
});

test('three days are cancelled in time, and both sides read why the money goes back', async ({
  page,
  backend,
  secondPerson,
  picture,
}) => {
  const order = await threeDays(backend);
  await openSignedIn(page, people.learner, pathOf(order));
  await press(page, 'Cancel booking');
  // One line for each lesson, in a form such as "Feb 11, 2031, 01:00".
  await expect(sheet(page).getByText(/^\w+ \d+, \d+, 01:00/)).toHaveCount(3);
  await picture('cancelling');
  await tickAll(page, 1);
  await press(sheet(page), 'Cancel booking');
  await expectStatus(page, 'Refund processing');
  // The refund is first seen in progress and is finished only once the server's clock has moved
  // on.
  await backend.moveClock({ aheadMs: 5_000 });
  await page.reload();
  await expectStatus(page, 'Refunded');
  await expect(page.getByText('Reason: Cancelled by the student')).toBeVisible();
  await picture('cancelled');

  const coach = await secondPerson(people.coach, { path: pathOf(order) });
  await expect(coach.getByText(texts.desc.descRefundedCoach)).toBeVisible();
  await expect(coach.getByText(/^Suggested/)).toBeHidden();
  await picture('cancelled, the coach', coach);
  const { charges, refunds } = await stored(backend, order);
  // Each charge is matched by a refund of the same amount, in the same order, so the money goes
  // back in full.
  expect(refunds.map(({ amount }) => amount)).toEqual(charges.map(({ amount }) => amount));
});
