import { people } from '../../local-backend/data/people';
import { sampleOrderId } from '../../local-backend/data/sampleOrderIds';
import { DAY_MS } from '../../src/domain/durations';
import { button, press } from '../support/buttons';
import { expectStatus, pathOf, sheet, texts } from '../support/orderPage';
import { openSignedIn } from '../support/signIn';
import { expect, test } from '../support/test';

const finished = pathOf({ id: sampleOrderId('awaitingCompletion') });

test('a problem is reported, and the coach agrees to a refund', async ({
  page,
  backend,
  secondPerson,
  picture,
}) => {
  await openSignedIn(page, people.learner, finished);
  await press(page, 'Report a problem');
  await page.getByRole('radio', { name: 'Coach did not show' }).click();
  await sheet(page).getByRole('textbox').fill('  Too short  ');
  await expect(button(page, 'Send report')).toBeDisabled();
  await sheet(page).getByRole('textbox').fill('Nobody came to the lift.');
  await picture('report');
  await press(page, 'Send report');
  await expectStatus(page, 'Under dispute');

  const coach = await secondPerson(people.coach, { path: finished });
  await expect(coach.getByText('Coach did not show')).toBeVisible();
  await coach.getByText('Nobody came to the lift.').scrollIntoViewIfNeeded();
  await picture('reported', coach);
  await press(coach, 'Agree and refund');
  await press(sheet(coach), 'Agree and refund');
  await expect(coach.getByText(texts.toast.disputeAgreed)).toBeVisible();
  await backend.moveClock({ aheadMs: 5_000 });
  await page.reload();
  await expectStatus(page, 'Refunded');
});

test('a report that the coach disagrees with stays under review', async ({
  page,
  backend,
  secondPerson,
}) => {
  const path = pathOf({ id: sampleOrderId('disputed') });
  const coach = await secondPerson(people.coach, { path });
  await press(coach, 'Disagree');
  await expect(button(sheet(coach), 'Disagree')).toBeDisabled();
  await sheet(coach).getByRole('textbox').fill('I was at the other gondola.');
  await press(sheet(coach), 'Disagree');
  await expect(coach.getByText(texts.coach.escalatedHint)).toBeVisible();

  await backend.moveClock({ aheadMs: 4 * DAY_MS });
  await openSignedIn(page, people.learner, path);
  await expect(page.getByText(texts.detail.disputeUnderReviewHint)).toBeVisible();
  await expect(page.getByText('I was at the other gondola.')).toBeVisible();
});

test('an order without a report completes by itself', async ({ page, backend }) => {
  await openSignedIn(page, people.learner, finished);
  await expect(page.getByRole('timer')).toContainText('Automatic completion');
  await backend.moveClock({ aheadMs: 3 * DAY_MS });
  await page.reload();
  await expectStatus(page, 'Completed');
});
