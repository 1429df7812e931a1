import { people } from '../../local-backend/data/people';
import { buttonWith } from '../support/buttons';
import { LANGUAGES } from '../support/languages';
import { nameDeviceMaker, pushBrowser } from '../support/pushBrowser';
import { openSignedIn } from '../support/signIn';
import { expect, test } from '../support/test';
import { ACCOUNT_API, SETTINGS, turnPushOn } from './controls';

const REFUSED = { status: 400, body: { ok: false, error: 'REFUSED' } };
const { settings } = LANGUAGES['en-US'].navigation;

test('enabling push can be retried, even after the server has deleted the device', async ({
  page,
  backend,
  picture,
}) => {
  const browser = await pushBrowser(page);
  await openSignedIn(page, people.learner, SETTINGS);
  await backend.plan({ path: `${ACCOUNT_API}/push-devices`, respond: REFUSED });
  await buttonWith(page, settings.enablePush).click();
  await expect(page.getByText(settings.notificationsSaveError)).toBeVisible();
  await turnPushOn(page);
  await picture('enabled');

  await backend.post('forget-devices');
  await page.reload();
  await turnPushOn(page);
  await backend.notify(people.learner, { scenario: 'news', title: 'Back again' });
  await expect.poll(browser.tray).toEqual(['Back again']);
});

test('the marketing switch is saved, and returns to its old position when that fails', async ({
  page,
  backend,
}) => {
  await nameDeviceMaker(page, 'Xiaomi');
  await openSignedIn(page, people.learner, SETTINGS);
  const offers = page.getByRole('switch', { name: settings.marketingEmailTitle });
  await offers.click();
  await expect(page.getByText(settings.notificationsSaved)).toBeVisible();
  await page.reload();
  await expect(offers).toBeChecked();

  const path = `${ACCOUNT_API}/notification-preferences`;
  await backend.plan({ path, method: 'PATCH', respond: REFUSED });
  await offers.click();
  await expect(page.getByText(settings.notificationsSaveError)).toBeVisible();
  await expect(offers).toBeChecked();

  // Phones of this manufacturer also delay notifications, but only OPPO's have a guide.
  await expect(page.getByText(settings.notificationsVendorFootnote)).toBeVisible();
  await expect(buttonWith(page, settings.oppoPushGuide.action)).toHaveCount(0);
});

for (const [locale, { common, navigation }] of Object.entries(LANGUAGES)) {
  test.describe(`in ${locale}`, () => {
    test.use({ locale, viewport: { width: 320, height: 720 } });

    test('an OPPO phone shows its guide, and a denied permission can be granted in the system settings', async ({
      page,
      picture,
    }) => {
      const { oppoPushGuide: guide, ...texts } = navigation.settings;
      const browser = await pushBrowser(page, 'denied');
      await nameDeviceMaker(page, 'OPPO');
      await openSignedIn(page, people.learner, SETTINGS);
      await buttonWith(page, guide.action).click();
      await expect(buttonWith(page, guide.openSettings)).toBeInViewport();
      await picture('guide');
      await buttonWith(page, common.done).click();

      await buttonWith(page, new RegExp(`^${texts.enablePush}$`)).click();
      await expect(page.getByText(texts.pushDeniedSubtitle)).toBeVisible();
      await expect(buttonWith(page, texts.openSystemSettings)).toBeVisible();
      await page.getByRole('switch').scrollIntoViewIfNeeded();
      await picture('refused');
      await browser.grantInSettings();
      await expect(buttonWith(page, texts.pushEnabledStatus)).toBeVisible();
    });
  });
}
