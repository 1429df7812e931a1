import type { Page } from '@playwright/test';

import { people } from '../../local-backend/data/people';
import { buttonWith } from '../support/buttons';
import { LANGUAGES } from '../support/languages';
import { pushBrowser } from '../support/pushBrowser';
import { openSignedIn } from '../support/signIn';
import { expect, test } from '../support/test';
import type { TestBackend } from '../support/TestBackend';
import { ACCOUNT_API, SETTINGS } from './controls';

const texts = LANGUAGES['en-US'].notificationOptIn;
const card = (page: Page, name: string) => page.getByRole('region', { name });

async function openPaidResult(page: Page, backend: TestBackend): Promise<string> {
  const path = `/app/payment/return?orderId=${(await backend.placeOrder()).id}`;
  await openSignedIn(page, people.learner, path);
  return path;
}

test('a user who has denied permission can grant it in the settings, and then gets pushes', async ({
  page,
  backend,
}) => {
  const browser = await pushBrowser(page, 'denied');
  await openPaidResult(page, backend);
  await buttonWith(page, texts.enable).click();
  await expect(page.getByText(texts.failedToast)).toBeVisible();
  await buttonWith(page, texts.openSettings).click();
  await expect(page.getByText(/settings of your browser/)).toBeVisible();

  await browser.grantInSettings();
  await expect(card(page, texts.studentTitle)).toBeHidden();
  await backend.notify(people.learner, { scenario: 'news', title: 'It works' });
  await expect.poll(browser.tray).toEqual(['It works']);
});

test('"Not now" survives a restart, and does not affect another user', async ({
  page,
  backend,
}) => {
  await pushBrowser(page);
  const path = await openPaidResult(page, backend);
  await buttonWith(page, texts.notNow).click();
  await expect(card(page, texts.studentTitle)).toBeHidden();
  const checked = page.waitForResponse(`${ACCOUNT_API}/notification-preferences`);
  await page.goto(path);
  await checked;
  await expect(card(page, texts.studentTitle)).toBeHidden();

  await openSignedIn(page, people.coach);
  await buttonWith(page, texts.enable).click();
  await expect(page.getByText(texts.enabledToast)).toBeVisible();
  await expect(card(page, texts.coachTitle)).toBeHidden();
});

test('without a push service the card is hidden, and enabling push shows an error', async ({
  page,
}) => {
  const { settings } = LANGUAGES['en-US'].navigation;
  await pushBrowser(page);
  await page.route('/push-relay', (route) => route.fulfill({ body: '<!doctype html>' }));
  const checked = page.waitForResponse(`${ACCOUNT_API}/notification-preferences`);
  await openSignedIn(page, people.coach);
  await checked;
  await expect(card(page, texts.coachTitle)).toBeHidden();
  await openSignedIn(page, people.learner, SETTINGS);
  await buttonWith(page, settings.enablePush).click();
  await expect(page.getByText(settings.notificationsSaveError)).toBeVisible();
});

for (const [locale, { notificationOptIn }] of Object.entries(LANGUAGES)) {
  test.describe(`in ${locale}`, () => {
    test.use({ locale, viewport: { width: 320, height: 720 } });

    test('both forms fit a narrow phone', async ({ page, backend, picture }) => {
      await pushBrowser(page);
      await openPaidResult(page, backend);
      await expect(buttonWith(page, notificationOptIn.enable)).toBeEnabled();
      await buttonWith(page, notificationOptIn.notNow).scrollIntoViewIfNeeded();
      await picture('full');
      await openSignedIn(page, people.coach);
      await buttonWith(page, notificationOptIn.enable).scrollIntoViewIfNeeded();
      await picture('compact');
    });
  });
}
