/*
 * Follows a lesson from the booking wizard to the settled earnings, then looks at the review form
 * on its own. In the first test learner and coach take turns on two pages, and the order read from
 * the backend links them: its number, phone, slots and id lead to each next step. Moving the clock
 * past the lesson is what makes completion possible. The second test deals with a draft kept in
 * the browser and with a review that can no longer be changed.
 */
import { people } from '../../local-backend/data/people';
import { sampleOrderId } from '../../local-backend/data/sampleOrderIds';
import { HOUR_MS } from '../../src/domain/durations';
import { bookAndPay, openWizard } from '../support/booking';
import { button, press } from '../support/buttons';
import {
  cards,
  expectStatus,
  pathOf,
  pointsOf,
  sheet,
  tab,
  texts,
  tickAll,
} from '../support/orderPage';
import { openSignedIn } from '../support/signIn';
import { expect, test } from '../support/test';

test('a lesson is booked, accepted, completed and reviewed', async ({
  page,
  backend,
  secondPerson,
  picture,
}) => {
  test.slow();
  const learner = people.secondLearner;
  await openWizard(page, { learner });
  await bookAndPay(page);
  const [order] = await backend.ordersOf(learner);
  if (!order) throw new Error('No order was made.');

  const coach = await secondPerson(people.coach, { path: '/account/notifications' });
  // The coach arrives through the notification, not through the order's address, so this also
  // shows that the notification leads to the order.
  await coach.getByText(order.number).first().click();
  // The page names the learner, whom a tap on the number calls.
  await expect(coach.getByRole('link', { name: order.contact.phone })).toBeVisible();
  // The coach's own name must be absent, as the page is about the other person.
  await expect(coach.getByText(people.coach.name)).toHaveCount(0);
  await press(coach, 'Accept order');
  // The button stays disabled until the three statements are ticked.
  await expect(button(sheet(coach), 'Accept order')).toBeDisabled();
  await tickAll(coach, 3);
  await picture('accepting', coach);
  await press(sheet(coach), 'Accept order');
  await expectStatus(coach, 'Confirmed');

  // The latest end counts, as an order can have several slots. Without any slot the maximum is
  // -Infinity, and toISOString throws.
  const end = Math.max(...order.slots.map((slot) => slot.end));
  await backend.moveClock({ to: new Date(end + HOUR_MS).toISOString() });
  await page.goto('/orders');
  // Taken before completion, so that the points of both completion and review show up in the sum
  // at the end.
  const before = await pointsOf(page);
  // On the card this opens the order. Completion itself takes the button there and the one in the
  // sheet.
  await press(cards(page), 'Confirm completion');
  await expectStatus(page, 'Awaiting completion');
  await press(page, 'Confirm completion');
  await picture('confirming');
  await press(sheet(page), 'Confirm completion');
  await expectStatus(page, 'Completed');

  // The list was loaded only seconds ago, but must not show the order's old status.
  await page.getByRole('button', { name: /back/i }).click();
  // The completed order has left the tab that opens first, which is now empty.
  await expect(page.getByText(texts.list.emptyTitle)).toBeVisible();
  await tab(page, 'Completed').click();
  await press(cards(page), 'Leave a review');
  await expect(button(page, 'Submit review')).toBeDisabled();
  await page.getByRole('radio', { name: '5/5' }).click();
  await page.getByRole('checkbox', { name: 'Punctual' }).click();
  await page.getByRole('textbox', { name: 'Your review' }).fill('My first black run!');
  await picture('review');
  await press(page, 'Submit review');
  await expect(page.getByText(/50 points have been credited/)).toBeVisible();
  await picture('reviewed');
  await press(page, 'Done');
  // Without a reload, the card must know that its order has been reviewed.
  await expect(button(cards(page), 'Leave a review')).toBeHidden();

  await cards(page).click();
  await press(page, 'View or edit review');
  await expect(page.getByRole('checkbox', { name: 'Punctual' })).toBeChecked();
  await page.getByRole('textbox', { name: 'Your review' }).fill('My first two black runs!');
  await press(page, 'Save changes');
  await expectStatus(page, 'Review updated');
  await press(page, 'Done');
  // 50 points are for the review and the other 300 for the completed lesson. Changing the review
  // adds nothing: starting from 100, the result is 450 and not 500.
  expect(await pointsOf(page)).toBe(before + 300 + 50);

  // Booking again shows the review in its changed wording, so the edit has reached what other
  // pages read.
  await press(page, 'Book again');
  await expect(page.getByText('My first two black runs!')).toBeVisible();

  await coach.goto(pathOf(order));
  await expect(coach.getByText(texts.earnings.status.settled)).toBeVisible();
  await press(coach, texts.earnings.studentPayment);
  await coach.getByText(texts.earnings.studentPaid).scrollIntoViewIfNeeded();
  await picture('earnings', coach);
});

test('an unfinished review survives a restart, and a closed one can only be read', async ({
  page,
  picture,
}) => {
  const id = sampleOrderId('completed');
  // The draft is stored under the order's id. The result is null when there is none, which is how
  // its removal is recognised later.
  const draft = () => page.evaluate((key) => localStorage.getItem(key), `review-draft:${id}`);
  const words = page.getByRole('textbox', { name: 'Your review' });
  await openSignedIn(page, people.learner, `/orders/${id}/review`);
  await page.getByRole('radio', { name: '2/5' }).click();
  await page.getByRole('checkbox', { name: 'Late' }).click();
  await picture('low score');
  await press(page, texts.review.dimensionsAdd);
  // Like the text field above, this locator is evaluated anew on each use and therefore still
  // works after the reload.
  const safety = page
    .getByRole('radiogroup', { name: /Safety/ })
    .getByRole('radio', { name: '4/5' });
  await safety.click();
  await words.fill('We began half an hour late.');
  // The draft is written some time after the typing, so the test waits for the words before it
  // reloads. Reloading earlier could lose them.
  await expect.poll(draft).toContain('half an hour');

  await page.reload();
  await expect(words).toHaveValue('We began half an hour late.');
  await expect(page.getByRole('checkbox', { name: 'Late' })).toBeChecked();
  await expect(safety).toBeChecked();
  await safety.scrollIntoViewIfNeeded();
  await picture('details');
  await press(page, 'Submit review');
  await expectStatus(page, 'Review submitted');
  // Once submitted, the draft must go, or it could come back over the stored review.
  await expect.poll(draft).toBeNull();

  await page.goto(`/orders/${sampleOrderId('reviewClosed')}/review`);
  // The same form is shown for the closed review, with its text visible but locked and no button
  // to save.
  await expect(words).not.toBeEditable();
  await expect(page.getByText(/^Thank you, Mia!/)).toBeVisible();
  await page.getByText(texts.review.editExpired).scrollIntoViewIfNeeded();
  await picture('closed');
  await expect(button(page, 'Save changes')).toBeHidden();
});
