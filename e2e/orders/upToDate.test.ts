/*
 * Checks that a page catches up with the server after something went wrong or happened elsewhere:
 * a lost connection, a failed load, a charge that is still settling, a lost response. Each test
 * first brings page and server apart, then expects the page to show the true state without a
 * reload.
 */
import type { Page } from '@playwright/test';

import { people } from '../../local-backend/data/people';
import { sampleOrderId } from '../../local-backend/data/sampleOrderIds';
import { MINUTE_MS } from '../../src/domain/durations';
import { chooseTestPayment } from '../support/booking';
import { button, press } from '../support/buttons';
import {
  acceptAsCoach,
  callOf,
  cards,
  expectStatus,
  LOST_CONNECTION,
  pathOf,
  sheet,
  texts,
} from '../support/orderPage';
import { openSignedIn } from '../support/signIn';
import { expect, test } from '../support/test';

// Holds for the whole file, as two tests go offline and another loses a response.
test.use({ expectedErrors: LOST_CONNECTION });

async function loseConnectionFor(page: Page, during: () => Promise<unknown>) {
  // This cuts off the page's whole browser context. The coach can act in the meantime because that
  // page has a context of its own.
  await page.context().setOffline(true);
  await during();
  await page.context().setOffline(false);
}

test('an open order shows what the coach did while the learner was offline', async ({
  page,
  backend,
  secondPerson,
}) => {
  const order = await backend.placeOrder();
  await openSignedIn(page, people.learner, pathOf(order));
  await expectStatus(page, 'Awaiting coach confirmation');
  const coach = await secondPerson(people.coach, { path: pathOf(order) });
  await loseConnectionFor(page, () => acceptAsCoach(coach));
  await expectStatus(page, 'Confirmed');
});

test('an order and a review that failed to load appear once the connection is back', async ({
  page,
  backend,
}) => {
  const order = { id: sampleOrderId('completed') };
  for (const [path, shown] of [
    [pathOf(order), 'Completed'],
    [`${pathOf(order)}/review`, texts.review.overallTitle5],
  ] as const) {
    // Both addresses need the same order, so one plan breaks either page. It is made anew in each
    // round, before the page opens.
    await backend.plan({
      path: `/api/mobile/orders/${order.id}`,
      respond: { status: 500, body: {} },
    });
    await openSignedIn(page, people.learner, path);
    await expect(button(page, 'Try again')).toBeVisible();
    // Waiting for the offline notice makes sure that the page has noticed the loss. "Try again" is
    // not pressed: the returning connection alone must load the order.
    await loseConnectionFor(page, () => expect(page.getByText(/offline/i).first()).toBeVisible());
    await expectStatus(page, shown);
  }
});

test('a difference that is being charged cannot be paid again', async ({
  page,
  backend,
  picture,
}) => {
  // The charge is reported at once but settles a minute later, which holds the order in between
  // until the clock is moved.
  await backend.setPaymentService({ tellsAfterMs: 0, settlesAfterMs: MINUTE_MS });
  const order = { id: sampleOrderId('awaitingTopup') };
  await openSignedIn(page, people.learner, pathOf(order));
  await press(page, /^Pay difference/);
  await press(page, 'Pay by card');
  await chooseTestPayment(page);
  await page.goto(pathOf(order));
  await expectStatus(page, 'Confirming payment');
  await expect(button(page, /^Pay difference/)).toBeHidden();
  await picture('confirming');
  await backend.moveClock({ aheadMs: MINUTE_MS });
  await expectStatus(page, 'Confirmed');
});

test("an order leaves the coach's list although the response to declining it was lost", async ({
  page,
  backend,
}) => {
  const order = await backend.placeOrder({ coachId: people.secondCoach.id });
  await openSignedIn(page, people.secondCoach, '/orders');
  await press(cards(page).first(), 'Decline order');
  // Planned just before the sheet's button is pressed. The server carries out the refusal, but the
  // page sees an error.
  await backend.plan({ method: 'POST', path: callOf(order, 'coach-reject'), lose: 'response' });
  await press(sheet(page), 'Decline order');
  await expect(sheet(page).getByRole('alert')).toContainText(texts.errors.generic);
  await press(page, 'Go back');
  // The list has to ask the server again, since the error says nothing about whether the order was
  // declined.
  await expect(button(page, 'Decline order')).toBeHidden();
});
