import { people } from '../../local-backend/data/people';
import { sampleOrderId } from '../../local-backend/data/sampleOrderIds';
import { DAY_MS } from '../../src/domain/durations';
import { button, press } from '../support/buttons';
import { expectStatus, LOST_CONNECTION, pathOf, sheet, texts } from '../support/orderPage';
import { openSignedIn } from '../support/signIn';
import { expect, test } from '../support/test';

const asked = { id: sampleOrderId('reschedulePending') };

test('a coach who approves a request that has just ended reads that it was refused', async ({
  page,
  backend,
  picture,
}) => {
  await openSignedIn(page, people.coach, pathOf(asked));
  await press(page, 'Approve reschedule');
  await backend.moveClock({ aheadMs: DAY_MS });
  await press(sheet(page), 'Approve reschedule');
  await expect(page.getByText(texts.errors.ORDER_STATUS_INVALID)).toBeVisible();
  await expectStatus(page, 'Confirmed');
  await expect(sheet(page)).toBeHidden();
  await picture('refused');
});

test('a late report is refused with its reason', async ({ page, backend }) => {
  await openSignedIn(page, people.learner, pathOf({ id: sampleOrderId('awaitingCompletion') }));
  await press(page, 'Report a problem');
  await sheet(page).getByRole('textbox').fill('Nobody came to the lift.');
  await backend.moveClock({ aheadMs: 3 * DAY_MS });
  await press(page, 'Send report');
  await expect(page.getByText(texts.errors.DISPUTE_WINDOW_EXPIRED)).toBeVisible();
  await expectStatus(page, 'Completed');
});

test.describe('after a lost connection', () => {
  test.use({ expectedErrors: LOST_CONNECTION });

  test('a sheet that no longer fits the order closes with an explanation', async ({
    page,
    backend,
  }) => {
    await openSignedIn(page, people.coach, pathOf(asked));
    await press(page, 'Approve reschedule');
    await page.context().setOffline(true);
    await backend.moveClock({ aheadMs: DAY_MS });
    await page.context().setOffline(false);
    await expect(page.getByText(texts.toast.changed)).toBeVisible();
    await expect(button(page, 'Approve reschedule')).toBeHidden();
  });
});
