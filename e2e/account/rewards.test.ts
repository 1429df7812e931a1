import type { Page } from '@playwright/test';

import { people, SAMPLE_PASSWORD } from '../../local-backend/data/people';
import { sampleOrderId } from '../../local-backend/data/sampleOrderIds';
import { goBack, press } from '../support/buttons';
import { expectStatus, pointsOf } from '../support/orderPage';
import { openSignedIn } from '../support/signIn';
import { signInScreen } from '../support/signInScreen';
import { expect, test } from '../support/test';
import { c, expectText, HOME, row } from './accountPages';

const LEDGER = '/api/mobile/account/points/ledger';

const entries = (page: Page) => page.getByRole('group', { name: /, -?\d+/ });

/** Scrolls down until a text is visible. */
async function scrollUntil(page: Page, text: string): Promise<void> {
  await page.mouse.move(195, 500);
  await expect(async () => {
    await page.mouse.wheel(0, -40);
    await page.mouse.wheel(0, 100_000);
    await expect(page.getByText(text)).toBeVisible({ timeout: 500 });
  }).toPass();
}

test.use({ expectedErrors: [/net::ERR_/] });

test('the ledger shows a review’s points, and loads to its end despite a lost connection', async ({
  page,
  backend,
  picture,
}) => {
  test.slow();
  await openSignedIn(page, people.learner, `/orders/${sampleOrderId('completed')}/review`);
  await page.getByRole('radio', { name: '5/5' }).click();
  await press(page, 'Submit review');
  await expectStatus(page, 'Review submitted');

  await page.getByRole('tab', { name: 'Profile' }).click();
  await row(page, 'Points').click();
  await expect(entries(page).first()).toHaveAccessibleName(/^Review reward, 50, Points expire/);
  await backend.plan({ path: LEDGER, lose: 'request', times: 2 });
  await scrollUntil(page, c.loadFailed);
  await scrollUntil(page, 'Registration bonus');
  await picture('end');

  // A duplicate or missing entry would change the sum.
  const pending = Number(
    /\d+/.exec((await page.getByText(c.pending).allTextContents()).join()) ?? 0,
  );
  await page.setViewportSize({ width: 390, height: 6000 });
  const sum = () =>
    entries(page).evaluateAll((rows) =>
      rows.reduce((total, { ariaLabel }) => total + Number(ariaLabel?.split(', ')[1]), 0),
    );
  await expect.poll(sum).toBe((await pointsOf(page)) + pending);
  expect(await entries(page).count()).toBeGreaterThan(20);
});

test('a list that did not load does not claim to be empty', async ({ page, backend }) => {
  await backend.reset('empty');
  await openSignedIn(page, people.learner, HOME);
  for (const [title, call, empty] of [
    ['Points', LEDGER, c.noLedger],
    ['Invite', '/api/mobile/account/invites', c.noInvites],
  ] as const) {
    await backend.plan({ path: call, respond: { status: 400, body: { ok: false } } });
    await row(page, title).click();
    await expectText(page, c.loadFailed);
    await expect(page.getByText(empty)).toBeHidden();
    await page.getByRole('button', { name: /retry|try again/i }).click();
    await expectText(page, empty);
    await goBack(page);
  }
});

test('a friend registers through the shared link and appears in the list', async ({
  page,
  context,
  browser,
  backend,
  watch,
  picture,
}) => {
  await backend.reset('empty');
  await context.grantPermissions(['clipboard-read', 'clipboard-write']);
  await openSignedIn(page, people.learner, HOME);
  await row(page, 'Invite').click();
  await expectText(page, c.noInvites);
  await press(page, c.share);
  await press(page, 'Copy the link');
  const copied = () => page.evaluate(() => navigator.clipboard.readText());
  await expect.poll(copied).toContain('?ref=');

  const friend = await browser.newPage({ viewport: page.viewportSize() });
  watch(friend);
  await friend.goto(await copied());
  const screen = signInScreen(friend);
  const { texts, field } = screen;
  await screen.openFromProfile();
  await friend.getByRole('tab', { name: texts.loginByPhone, exact: true }).click();
  await screen.press(texts.registerNow);
  await field(texts.phoneNumber).fill('+86 138 0013 8000');
  await field(texts.password).fill(SAMPLE_PASSWORD);
  await screen.chooseRoleAndAgree();
  await screen.press(texts.sendCode);
  await expect(field(texts.verificationCode)).toBeFocused();
  const [sent] = await backend.outbox('+8613800138000');
  await field(texts.verificationCode).fill(sent?.code ?? '');
  const claim = friend.waitForResponse(/claim_invite_attribution/);
  await screen.press(texts.registerNow);
  await claim;
  await screen.expectSignedInProfile();

  // An account that was registered by phone has a generated e-mail address, which must stay hidden.
  await press(friend, 'Edit profile');
  await expect(row(friend, c.email)).toContainText(c.notAdded);
  await friend.close();

  await goBack(page);
  await row(page, 'Invite').click();
  await page.getByText(c.qualificationPending).scrollIntoViewIfNeeded();
  await expect(page.getByText(c.noInvites)).toBeHidden();
  await picture('friend');
});
