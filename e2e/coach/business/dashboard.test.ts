/*
 * Follows a coach's money and ratings across the dashboard, the wallet and the reviews, in the
 * languages of the catalogue list. A single order is placed, approved, moved past its date, paid
 * out as income and reviewed by the learner, and each stage relies on the one before. A second
 * group pins the clock and a distant time zone to check which day is shown and what is left of the
 * dashboard offline. Screens are captured along the way.
 */
import type { Page } from '@playwright/test';

import { people } from '../../../local-backend/data/people';
import { DAY_MS } from '../../../src/domain/durations';
import { enCatalog } from '../../../src/i18n/catalogs/en';
import { LANGUAGES } from '../../support/languages';
import { openSignedIn } from '../../support/signIn';
import { expect, test } from '../../support/test';
import { amountOf, WalletPage } from '../../support/WalletPage';

const VISA_ACK = { visaWorkAuthorization: true, soleLegalLiability: true, indemnifyPlatform: true };

/** Sends a request as the signed-in user, in place of the order's own page. */
async function callAs(page: Page, path: string, body: object): Promise<void> {
  // The callback runs in the browser, so the token comes from the local storage of the page passed
  // in. Passing the learner's page sends the request as the learner, and the coach's page as the
  // coach.
  const status = await page.evaluate(
    async (call) => {
      const session = JSON.parse(localStorage.getItem('sb-tarnova-auth-token') ?? '');
      const headers = { authorization: `Bearer ${session.access_token}` };
      return (await fetch(call.path, { method: 'POST', headers, body: call.body })).status;
    },
    { path: `/api/mobile/${path}`, body: JSON.stringify(body) },
  );
  expect(status).toBe(200);
}

/**
 * The accessible name has to start with the label and a space, because the tile's value follows
 * it. amountOf and the rating check read that value from the same button.
 */
const tile = (page: Page, label: string) =>
  page.getByRole('button', { name: new RegExp(`^${label} `) });

for (const [locale, catalog] of Object.entries(LANGUAGES)) {
  test.describe(`in ${locale}`, () => {
    test.use({ locale, viewport: { width: locale === 'zh-CN' ? 390 : 320, height: 844 } });

    test('a paid lesson becomes income, and its review gets a reply', async ({
      page,
      backend,
      picture,
      secondPerson,
    }) => {
      const { coachOperations: texts, coachWallet, orders } = catalog;
      const [wallet, coach] = [new WalletPage(page, catalog), people.secondCoach];
      const estimated = () => amountOf(tile(page, texts.estimatedIncome));
      await openSignedIn(page, coach);
      // Starting from zero means that the amount seen later comes from the order placed next.
      expect(await estimated()).toBe(0);
      const { id, price } = await backend.placeOrder({
        coachId: coach.id,
        times: [[3, 'morning']],
      });
      await wallet.refresh();
      await expect(wallet.text(texts.action.ordersTitle)).toBeVisible();
      expect(await estimated()).toBe(price.earnings);
      await picture('dashboard');

      await callAs(page, `orders/${id}/coach-approve`, { visaAck: VISA_ACK });
      // Has to follow the approval. The order was placed for a day less than a week ahead, so this
      // jump puts the lesson in the past and its earnings can move from estimated to available.
      await backend.moveClock({ aheadMs: 7 * DAY_MS });
      await tile(page, texts.rating).scrollIntoViewIfNeeded();
      await picture('overview');
      await tile(page, texts.estimatedIncome).click();
      await wallet.expectBalances({ available: price.earnings, frozen: 0, estimated: 0 });
      // Matches a sign, an optional currency mark and digits with commas, such as "+¥12,000". The
      // minus is the typographic character, not a hyphen.
      const amounts = page.getByText(/^[+−]\D*[\d,]+$/);
      // A list of patterns also fixes the number and order of the matches: the full price first,
      // then the commission taken from it. A subtotal of 12000 is looked for as "12,000".
      await expect(amounts).toHaveText([
        new RegExp(`^\\+\\D*${price.subtotal.toLocaleString('en')}$`),
        new RegExp(`^−\\D*${price.commission.toLocaleString('en')}$`),
      ]);
      await expect(wallet.text(coachWallet.ledger.commission_deduction)).toBeVisible();

      // The learner needs a separate page with a session of their own, since the coach stays
      // signed in on the first one.
      const learner = await secondPerson(people.learner, { locale: 'en-US' });
      await callAs(learner, `orders/${id}/review`, { overallScore: 9, content: 'Great day!' });
      await page.getByRole('tab', { name: catalog.tabs.workspace }).click();
      await tile(page, texts.rating).click();
      await expect(wallet.text(catalog.coachInsights.dimensions.safety)).toBeVisible();
      await picture('insights');
      await page.getByRole('tab', { name: orders.coachReviews.pending }).click();
      const review = page.getByRole('article').filter({ hasText: 'Great day!' });
      await review.getByRole('button').click();
      await page.getByRole('textbox').fill(' Thank you, Mia. ');
      await picture('reply');
      await wallet.button(orders.coachReviews.publishReply).click();
      // The locator is evaluated anew at each use. Here it finds nothing among the pending
      // reviews, and after the change of tab it finds the same review in the full list.
      await expect(review).toBeHidden();
      await page.getByRole('tab', { name: new RegExp(`^${orders.coachReviews.all} `) }).click();
      await expect(review).toContainText('Thank you, Mia.');
      await review.scrollIntoViewIfNeeded();
      await picture('reviews');

      await learner.goto(`/coaches/${coach.id}`);
      await expect(learner.getByText('Thank you, Mia.')).toBeVisible();
    });
  });
}

test.describe('in Los Angeles', () => {
  // Far enough from Tokyo for the two calendars to disagree at the time set below.
  test.use({ timezoneId: 'America/Los_Angeles' });

  test("the dashboard shows the resort's day and, offline, everything except the money", async ({
    page,
    backend,
    context,
    picture,
    expectedErrors,
  }) => {
    expectedErrors.push(/net::ERR_/);
    const texts = enCatalog.coachOperations;
    const wallet = new WalletPage(page);
    // This moment is 23:00 UTC on 9 February, which is 15:00 on Tuesday the 9th in Los Angeles but
    // already 08:00 on Wednesday the 10th in Tokyo. A date taken from the browser's zone would
    // therefore fail the next check. The reset comes before signing in, so that the first load
    // sees this data.
    await backend.reset('sample', new Date('2027-02-10T08:00:00+09:00'));
    await openSignedIn(page, people.coach);
    await expect(wallet.text('Wed, February 10 · Asia/Tokyo')).toBeVisible();
    const lesson = page.getByRole('button', { name: /^09:00 12:00 Mia Carter/ });
    await expect(lesson).toBeVisible();
    expect(await amountOf(tile(page, texts.summaryMessages))).toBeGreaterThan(0);
    await picture('dashboard');

    await context.setOffline(true);
    await wallet.refresh();
    await expect(wallet.text(texts.partialError)).toBeVisible();
    await expect(wallet.text(texts.financialUnavailableTitle)).toBeVisible();
    // Money is hidden rather than shown with an old value, whereas the lesson and the rating may
    // stay.
    await expect(tile(page, texts.estimatedIncome)).toBeHidden();
    await expect(lesson).toBeVisible();
    // Accepts a score with one decimal and a count, such as "4.9 (12)".
    await expect(tile(page, texts.rating)).toContainText(/\d\.\d \(\d+\)/);
    await picture('offline');
  });
});
