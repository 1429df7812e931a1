import { people } from '../../local-backend/data/people';
import { sampleOrderId } from '../../local-backend/data/sampleOrderIds';
import { LANGUAGES } from '../support/languages';
import { cards, expectStatus, pathOf } from '../support/orderPage';
import { openSignedIn } from '../support/signIn';
import { expect, test } from '../support/test';

const STATUSES = [
  ['unpaid', 'statusPendingPayment'],
  ['awaitingCoach', 'statusPaidPendingConfirm'],
  ['confirmed', 'statusCoachConfirmed'],
  ['reschedulePending', 'statusReschedulePending'],
  ['awaitingTopup', 'statusPendingTopup'],
  ['inProgress', 'statusClassInProgress'],
  ['awaitingCompletion', 'statusPendingCompletionConfirmation'],
  ['completed', 'statusCompleted'],
  ['disputed', 'statusDisputed'],
  ['disputeUnderReview', 'statusDisputed'],
  ['cancelled', 'statusCancelled'],
  ['declined', 'statusCoachRejected'],
  ['refunding', 'statusRefunding'],
  ['refunded', 'statusRefunded'],
] as const;

// Each side sees every status once, in one of the three languages.
Object.entries(LANGUAGES).forEach(([locale, { orders }], turn) => {
  test.describe(`in ${locale}, on a narrow phone far from the resort`, () => {
    test.use({ locale, timezoneId: 'America/Denver', viewport: { width: 320, height: 720 } });

    (['learner', 'coach'] as const).forEach((side, shift) => {
      test(`the ${side} reads the statuses`, async ({ page, picture }) => {
        await page.addInitScript(() => localStorage.setItem('alpinix.currency', 'TWD'));
        await openSignedIn(page, people[side], '/orders');
        await expect(cards(page).first()).toContainText('TWD');
        await picture('list');
        for (const [name, key] of STATUSES.filter((_, place) => (place + shift) % 3 === turn)) {
          await page.goto(pathOf({ id: sampleOrderId(name) }));
          const isCoachWaiting = side === 'coach' && key === 'statusPendingTopup';
          await expectStatus(page, orders.status[isCoachWaiting ? 'statusPendingTopupCoach' : key]);
          await expect(page.getByText(/(09:00|0?1:00|13:00).*–/).last()).toBeVisible();
          await expect(page.locator('body')).not.toContainText(/NaN|undefined|\{\w+\}|orders\./);
          await picture(name);
        }
      });
    });
  });
});
