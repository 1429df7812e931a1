import type { Page } from '@playwright/test';

import { people } from '../../local-backend/data/people';
import { enCatalog } from '../../src/i18n/catalogs/en';
import { LANGUAGES } from '../support/languages';
import { sendLink } from '../support/links';
import { signIn } from '../support/signIn';
import { signInScreen } from '../support/signInScreen';
import { expect, test } from '../support/test';
import type { TestBackend } from '../support/TestBackend';

const { learner } = people;
const NEW_PASSWORD = 'fresh snow';

/** A domestic number of each locale's region, with its international form. */
const NEW_NUMBERS: Record<string, [string, string]> = {
  'en-US': ['650 555 1234', '+16505551234'],
  'zh-CN': ['138 0013 8000', '+8613800138000'],
  'zh-TW': ['0912 345 678', '+886912345678'],
};

async function lastMessage(backend: TestBackend, to: string) {
  const { code = '', link = '' } = (await backend.outbox(to)).at(-1) ?? {};
  return { code, link };
}

for (const [locale, catalog] of Object.entries(LANGUAGES)) {
  test.describe(`in ${locale}`, () => {
    test.use({ locale });

    test('somebody registers by e-mail, goes on to the bookings, signs out and in again', async ({
      page,
      backend,
      picture,
    }) => {
      const screen = signInScreen(page, catalog);
      const { texts, open, press, field, chooseRoleAndAgree, expectBookings } = screen;
      const email = 'new@example.com';
      await open(texts.loginByEmail);
      await press(texts.registerNow);
      await field(texts.emailAddress).fill(email);
      await field(texts.emailAddress).press('Enter');
      await expect(field(texts.password)).toBeFocused();
      await page.keyboard.type(NEW_PASSWORD);
      await chooseRoleAndAgree();
      await picture('registration');
      await press(texts.completeRegistration);
      await expect(page.getByText(texts.registrationEmailSent)).toBeVisible();
      await picture('mail sent');

      const site = await page.context().newPage();
      await site.goto((await lastMessage(backend, email)).link);
      await expect(site.getByRole('heading')).toBeVisible();
      await site.close();
      await field(texts.password).fill(NEW_PASSWORD);
      await field(texts.password).press('Enter');
      await expectBookings();

      await screen.signOut();
      await screen.openFromProfile();
      await field(texts.emailAddress).fill(email);
      await field(texts.password).fill(NEW_PASSWORD);
      await field(texts.password).press('Enter');
      await screen.expectSignedInProfile();
      await picture('profile');
    });

    test('somebody registers by phone, with a wrong code first', async ({
      page,
      backend,
      picture,
    }) => {
      const { texts, open, press, field, chooseRoleAndAgree, expectBookings } = signInScreen(
        page,
        catalog,
      );
      const [typed = '', number = ''] = NEW_NUMBERS[locale] ?? [];
      await open(texts.loginByPhone);
      await press(texts.registerNow);
      await field(texts.phoneNumber).fill(typed);
      await field(texts.password).fill(NEW_PASSWORD);
      await chooseRoleAndAgree();
      await press(texts.sendCode);
      await expect(field(texts.verificationCode)).toBeFocused();
      await page.keyboard.type('00000a');
      await page.keyboard.press('Enter');
      await expect(page.getByText(texts.codeRequired)).toBeVisible();

      const { code } = await lastMessage(backend, number);
      await field(texts.verificationCode).fill(code === '000000' ? '000001' : '000000');
      await press(texts.registerNow);
      await expect(page.getByText(texts.recoveryPhoneCodeInvalid)).toBeVisible();
      await picture('wrong code');
      await field(texts.verificationCode).fill(code);
      await press(texts.registerNow);
      await expectBookings();
    });
  });
}

test.describe('on a weak connection', () => {
  test.use({ expectedErrors: [/net::ERR_|Failed to fetch/] });

  test('somebody registers by phone although responses are lost', async ({
    page,
    backend,
    picture,
  }) => {
    const { texts, open, press, field, chooseRoleAndAgree, expectBookings } = signInScreen(page);
    await backend.plan({ path: '/api/public/auth-capabilities', lose: 'request', times: 2 });
    await open(texts.loginByPhone);
    await press(texts.registerNow);
    await field(texts.phoneNumber).fill('+44 (0)7911 123456');
    await field(texts.password).fill(NEW_PASSWORD);
    await chooseRoleAndAgree();
    await backend.plan({ path: '/auth/v1/otp', lose: 'response' });
    await press(texts.sendCode);
    await expect(page.getByText(texts.recoveryRequestNetwork)).toBeVisible();
    await press(texts.sendCode);
    await expect(field(texts.verificationCode)).toBeFocused();
    await picture('a code on its way');

    await page.keyboard.type((await lastMessage(backend, '+447911123456')).code);
    await backend.plan({ path: '/auth/v1/token', lose: 'request' });
    await press(texts.registerNow);
    await expect(page.getByText(texts.phoneRegistrationCommittedLogin)).toBeVisible();
    await picture('registered, but not signed in');
    await press(texts.emailPasswordContinue);
    await expectBookings();
  });
});

for (const [clock, offset] of Object.entries({ ahead: 3_600_000, behind: -3_600_000 })) {
  test(`a phone whose clock is an hour ${clock} stays signed in, and refreshes its token each hour`, async ({
    page,
    backend,
  }) => {
    const { texts, open, expectBookings } = signInScreen(page);
    const tokens = async () => (await backend.calls('/auth/v1/token')).length;
    await page.clock.install({ time: Date.now() + offset });
    await open(texts.loginByEmail);
    await signIn(page, learner);
    await expectBookings();
    await page.reload();
    await expectBookings();
    expect(await tokens()).toBe(1);

    await page.clock.setSystemTime(Date.now() + offset + 3_600_000);
    await page.reload();
    await expectBookings();
    expect(await tokens()).toBe(2);
  });
}

/** Chooses a new password, then signs in with it. */
async function replacePassword(page: Page) {
  const { texts, press, field } = signInScreen(page);
  await expect(field(texts.recoveryNewPassword)).toBeFocused();
  await page.keyboard.type(` ${NEW_PASSWORD} `);
  await page.keyboard.press('Enter');
  await page.keyboard.type(NEW_PASSWORD);
  await page.keyboard.press('Enter');
  await expect(page.getByRole('heading', { name: texts.recoverySuccessTitle })).toBeVisible();
  await press(texts.backToLogin);
  await field(texts.emailAddress).fill(learner.email);
  await field(texts.password).fill(NEW_PASSWORD);
  await press(texts.emailPasswordContinue);
  await expect(page.getByRole('tab', { name: 'Search', selected: true })).toBeVisible();
}

test('a forgotten password is replaced through a link, also after closing the app', async ({
  page,
  backend,
  picture,
}) => {
  const { texts, open, press, field } = signInScreen(page);
  await open(texts.loginByEmail);
  await press(texts.forgotPassword);
  await expect(field(texts.emailAddress)).toBeFocused();
  await page.keyboard.type(learner.email);
  await page.keyboard.press('Enter');
  await expect(page.getByText(texts.recoveryEmailSentGeneric)).toBeVisible();
  await picture('link sent');

  await page.goto((await lastMessage(backend, learner.email)).link);
  await expect(field(texts.recoveryNewPassword)).toBeVisible();
  await picture('new password');
  await backend.plan({
    path: '/api/mobile/auth/recovery/status',
    respond: { status: 503, body: {} },
  });
  await page.reload();
  await expect(page.getByRole('heading', { name: texts.recoveryNetworkTitle })).toBeVisible();
  await picture('network error');
  await press(enCatalog.common.retry);
  await replacePassword(page);
  // The link has been used, so a reload must not open it again from the address bar.
  await page.reload();
  await expect(page.getByRole('tab', { name: 'Search', selected: true })).toBeVisible();
});

test('a forgotten password is replaced through a code, after a wait for wrong ones', async ({
  page,
  backend,
  picture,
}) => {
  const { texts, open, press, field } = signInScreen(page);
  await open(texts.loginByPhone);
  await press(texts.forgotPassword);
  await page.getByRole('textbox', { name: texts.countryCode }).fill('+81');
  await field(texts.phoneNumber).fill(people.coach.phone.slice(2));
  await press(texts.sendCode);
  await expect(page.getByText(texts.recoveryPhoneCodeSentGeneric)).toBeVisible();

  const { code } = await lastMessage(backend, `+${people.coach.phone}`);
  const enter = async (entered: string) => {
    await field(texts.verificationCode).fill(entered);
    await press(texts.recoveryVerifyCode);
  };
  const wrong = code === '000000' ? '000001' : '000000';
  for (let attempt = 0; attempt < 2; attempt += 1) {
    await enter(wrong);
    await expect(page.getByText(texts.recoveryPhoneCodeInvalid)).toBeVisible();
  }
  await enter(wrong);
  await expect(page.getByText(`${texts.recoveryPhoneCooldown} 30s`)).toBeVisible();
  await picture('too many codes');

  await press(`← ${texts.backToLogin}`);
  await press(texts.forgotPassword);
  // The wait is the other number's alone.
  await field(texts.phoneNumber).fill(learner.phone.slice(2));
  await press(texts.sendCode);
  await expect(field(texts.verificationCode)).toBeFocused();
  await enter((await lastMessage(backend, `+${learner.phone}`)).code);
  await replacePassword(page);
});

test('a recovery link asks before it leaves the page, can be cancelled, and reports that it has expired', async ({
  page,
  backend,
  picture,
}) => {
  const { texts, open, press, field } = signInScreen(page);
  await open(texts.loginByEmail);
  await field(texts.emailAddress).fill(learner.email);
  await field(texts.password).fill('powder-day');
  await press(texts.emailPasswordContinue);
  await expect(page.getByRole('tab', { name: 'Bookings', selected: true })).toBeVisible();

  const respondWith = (state: string) =>
    backend.plan({
      path: '/api/mobile/auth/recovery/validate',
      respond: { status: 200, body: { ok: true, data: { operationToken: 'known', state } } },
    });
  const link = 'https://tarnova.example/app/auth/recovery#type=recovery&token_hash=abc';
  await sendLink(page, link);
  await expect(page.getByText(texts.recoveryLeaveBody)).toBeVisible();
  await picture('a link while signed in');
  await page.getByRole('button', { name: 'Cancel' }).click();
  await expect(page.getByRole('tab', { name: 'Bookings', selected: true })).toBeVisible();

  await respondWith('verified');
  await sendLink(page, link);
  await press(texts.recoverySetTitle);
  await expect(field(texts.recoveryNewPassword)).toBeVisible();
  await press('Cancel');
  await expect(page.getByRole('tab', { name: 'Bookings' })).toBeVisible();
  await page.reload();
  await expect(page.getByRole('tab', { name: 'Bookings' })).toBeVisible();

  await respondWith('expired');
  await sendLink(page, link);
  await press(texts.recoverySetTitle);
  await expect(page.getByRole('heading', { name: texts.recoveryExpiredTitle })).toBeVisible();
  await picture('expired');
  await press(texts.recoveryRequestNew);
  await expect(page.getByRole('tab', { name: 'Bookings' })).toBeVisible();
});
