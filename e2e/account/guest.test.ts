import { people } from '../../local-backend/data/people';
import { enCatalog as en } from '../../src/i18n/catalogs/en';
import { zhTwCatalog as tw } from '../../src/i18n/catalogs/zh-TW';
import { button, goBack, press } from '../support/buttons';
import { signIn } from '../support/signIn';
import { expect, test } from '../support/test';
import { expectText, HOME, row, SETTINGS } from './accountPages';

test('a guest reads the documents, keeps the chosen language and currency, and signs in', async ({
  page,
  backend,
  picture,
}) => {
  const choice = (name: string) => page.getByRole('radio', { name });
  await page.goto(HOME);
  await expectText(page, en.navigation.account.signedOutTitle);
  await expect(row(page, en.common.logout)).toBeHidden();
  await picture('home');

  await row(page, en.navigation.account.legal).click();
  for (const title of [
    en.agreement.termsTitle,
    en.agreement.privacyTitle,
    en.agreement.riskTitle,
  ]) {
    await row(page, title).click();
    await expect(page.getByRole('heading', { name: title }).first()).toBeVisible();
    await expect(row(page, title)).toBeHidden();
    await goBack(page);
  }
  await goBack(page);
  await row(page, en.navigation.about.title).click();
  await expectText(page, en.navigation.about.upToDate);
  await goBack(page);

  await row(page, en.navigation.account.settings).click();
  await row(page, en.currency.label).click();
  await choice(en.currency.EUR).click();
  await goBack(page);
  await expect(row(page, en.currency.label)).toContainText(en.currency.EUR);
  await expect(row(page, en.navigation.settings.deleteAccountTitle)).toBeHidden();
  await row(page, en.language.label).click();
  await choice(en.language['zh-TW']).click();
  await expect(choice(tw.navigation.language.current)).toBeChecked();
  expect(await backend.calls('/api/mobile/account/bootstrap')).toEqual([]);

  await page.goto(SETTINGS);
  await expect(row(page, tw.currency.label)).toContainText(tw.currency.EUR);
  await page.goto(HOME);
  await press(page, tw.common.loginOrRegister);
  await page.getByRole('tab', { name: tw.auth.loginByEmail, exact: true }).click();
  await signIn(page, people.secondLearner, tw);
  await expectText(page, people.secondLearner.name);
  await expect(button(page, tw.navigation.account.editProfileCta)).toBeVisible();
});
