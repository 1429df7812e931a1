import { people } from '../../local-backend/data/people';
import { sampleOrderId } from '../../local-backend/data/sampleOrderIds';
import { DAY_MS } from '../../src/domain/durations';
import { button, press } from '../support/buttons';
import {
  acceptAsCoach,
  callOf,
  cards,
  expectStatus,
  pathOf,
  pointsOf,
  sentTo,
  sheet,
  stored,
  texts,
  tickAll,
} from '../support/orderPage';
import { openSignedIn } from '../support/signIn';
import { expect, test } from '../support/test';

test('a paid order is cancelled while the coach accepts it', async ({
  page,
  backend,
  secondPerson,
  picture,
}) => {
  const order = await backend.placeOrder({ points: 100 });
  await openSignedIn(page, people.learner, pathOf(order));
  await press(page, 'Cancel booking');
  const pointsLeft = await pointsOf(page);
  await expect(sheet(page).getByText('100 points')).toBeVisible();
  await picture('preview');
  await tickAll(page, 1);
  await acceptAsCoach(await secondPerson(people.coach, { path: pathOf(order) }));

  const confirm = button(sheet(page), 'Cancel booking');
  await confirm.click();
  await expect(sheet(page).getByText(texts.cancel.refreshedNotice)).toBeVisible();
  await expect(sheet(page).getByRole('checkbox')).not.toBeChecked();
  await expect(confirm).toBeDisabled();
  await picture('refreshed');
  await tickAll(page, 1);
  await confirm.click();
  await expect(page.getByText(texts.toast.cancelAccepted)).toBeVisible();
  await expectStatus(page, 'Refund processing');
  await backend.moveClock({ aheadMs: 5_000 });
  await expectStatus(page, 'Refunded');
  await page.getByText(texts.detail.refundPointsHint).scrollIntoViewIfNeeded();
  await picture('refunded');

  expect(await pointsOf(page)).toBe(pointsLeft + 100);
  const again = await backend.placeOrder({ learnerId: people.secondLearner.id });
  expect(again.slots[0]?.start).toBe(order.slots[0]?.start);
});

test('when it is too late, the sheet explains why and cancels nothing', async ({
  page,
  backend,
  picture,
}) => {
  const order = { id: sampleOrderId('tooLateToCancel') };
  await openSignedIn(page, people.learner, pathOf(order));
  await page.getByText(texts.detail.freeCancelOver).scrollIntoViewIfNeeded();
  await picture('too late');
  await press(page, 'Cancel booking');
  await expect(sheet(page).getByRole('alert')).toContainText(texts.errors.LATE_NONREFUNDABLE);
  await expect(button(sheet(page), 'Cancel booking')).toBeDisabled();
  await picture('blocked');
  await press(page, 'Keep booking');
  await expectStatus(page, 'Confirmed');
  expect(await sentTo(backend, callOf(order, 'cancel'))).toBe(0);
});

test('no refund is announced for an order that was never paid', async ({ page }) => {
  await openSignedIn(page, people.learner, pathOf({ id: sampleOrderId('unpaid') }));
  await press(page, 'Cancel booking');
  await tickAll(page, 1);
  await press(sheet(page), 'Cancel booking');
  await expect(page.getByText(texts.toast.cancelled)).toBeVisible();
  await expectStatus(page, 'Cancelled');
  await expect(page.getByText(texts.detail.notCharged)).toBeVisible();
});

test('an order that the coach declines and one that they ignore are both refunded', async ({
  page,
  backend,
  secondPerson,
  picture,
}) => {
  const coachId = people.secondCoach.id;
  const unanswered = await backend.placeOrder({ coachId, times: [[3, 'morning']] });
  const declined = await backend.placeOrder({ coachId });
  const coach = await secondPerson(people.secondCoach, { path: '/orders' });
  const reason = sheet(coach).getByRole('textbox');
  await press(cards(coach).first(), 'Decline order');
  await reason.fill('Meant for the first one');
  await press(coach, 'Go back');
  await press(cards(coach).first(), 'Decline order');
  await expect(reason).toHaveValue('Meant for the first one');
  await picture('declining', coach);
  await press(coach, 'Go back');

  await press(cards(coach).last(), 'Decline order');
  await expect(reason).toBeEmpty();
  await press(sheet(coach), 'Decline order');
  await expect(coach.getByText(texts.toast.orderRejected)).toBeVisible();
  await expect(cards(coach)).toHaveCount(1);
  expect(await backend.lastBody('POST', callOf(declined, 'coach-reject'))).toEqual({});

  await backend.moveClock({ aheadMs: 3 * DAY_MS });
  await openSignedIn(page, people.learner);
  for (const order of [declined, unanswered]) {
    await page.goto(pathOf(order));
    await expectStatus(page, 'Refunded');
    expect((await stored(backend, order)).refunds).toMatchObject([{ amount: order.price.payable }]);
  }
});
