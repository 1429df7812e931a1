import { people, SAMPLE_PASSWORD } from '../../local-backend/data/people';
import { doubleTap, button, goBack, press } from '../support/buttons';
import { sheet } from '../support/orderPage';
import { openSignedIn, signIn } from '../support/signIn';
import { signInScreen } from '../support/signInScreen';
import { expect, test } from '../support/test';
import { c, expectText, field, HOME, lastCode, otherThan, row } from './accountPages';

const { learner } = people;

test.use({ expectedErrors: [/net::ERR_|Failed to fetch/] });

test.beforeEach(async ({ page }) => {
  await openSignedIn(page, learner, HOME);
  await press(page, 'Edit profile');
});

test('a new e-mail address works for sign-in, after one in use, a wrong code and a lost response', async ({
  page,
  backend,
  picture,
}) => {
  const email = 'snow@example.com';
  await field(page, c.displayName).fill('Mia Snow');
  await row(page, c.email).click();
  for (const [taken, text] of [
    [learner.email, c.contactSame],
    [people.coach.email, c.contactInUse],
  ] as const) {
    await field(page, c.newEmail).fill(taken);
    await press(page, c.sendCode);
    await expectText(page, text);
  }
  await picture('in use');

  await field(page, c.newEmail).fill(' Snow@Example.com');
  await doubleTap(button(page, c.sendCode));
  const code = await lastCode(backend, email);
  await field(page, c.verificationCode).fill(otherThan(code));
  const changes = (await backend.calls('/auth/v1/user')).filter(({ method }) => method === 'PUT');
  expect(changes).toHaveLength(2);
  await press(page, c.verifyAndSave);
  await expectText(page, c.invalidCode);
  await picture('wrong code');

  await backend.plan({ path: '/api/mobile/account/contact/sync', lose: 'response' });
  await field(page, c.verificationCode).fill(code);
  await press(page, c.verifyAndSave);
  await expectText(page, c.contactUpdateFailed);
  await press(page, c.verifyAndSave);
  await expectText(page, c.contactUpdated);

  // The change creates a new session, and the page must keep its unsaved texts.
  await expect(row(page, c.email)).toContainText(email);
  await expect(field(page, c.displayName)).toHaveValue('Mia Snow');
  await goBack(page);
  await press(page, c.leave);
  const screen = signInScreen(page);
  await screen.signOut();
  await screen.openFromProfile();
  await signIn(page, { ...learner, email });
  await screen.expectSignedInProfile();
});

test('a new phone number in another country works for sign-in after lost responses', async ({
  page,
  backend,
  picture,
}) => {
  await expect(row(page, c.phone)).toContainText(`+${learner.phone}`);
  await row(page, c.phone).click();
  await expect(field(page, c.newPhone)).toHaveValue(learner.phone.slice(2));
  await press(page, `${c.countryCode} +81`);
  await sheet(page).last().getByRole('textbox').or(page.getByRole('searchbox')).last().fill('886');
  await picture('countries');
  await page.getByRole('radio', { name: /\+886/ }).click();
  await field(page, c.newPhone).fill('0912 345 678');
  await backend.plan({ path: '/auth/v1/user', method: 'PUT', lose: 'response' });
  await press(page, c.sendCode);
  await expectText(page, c.contactUpdateFailed);
  await press(page, c.sendCode);

  await field(page, c.verificationCode).fill(await lastCode(backend, '+886912345678'));
  await expect(row(page, c.resendCode)).toBeDisabled();
  await backend.plan({ path: '/auth/v1/verify', lose: 'response' });
  await press(page, c.verifyAndSave);
  await expectText(page, c.contactUpdated);
  await expect(row(page, c.phone)).toContainText('+886912345678');

  await goBack(page);
  const screen = signInScreen(page);
  const { texts } = screen;
  await screen.signOut();
  await screen.open(texts.loginByPhone);
  await field(page, texts.countryCode).fill('+886');
  await screen.field(texts.phoneNumber).fill('0912345678');
  await screen.field(texts.password).fill(SAMPLE_PASSWORD);
  await screen.field(texts.password).press('Enter');
  await screen.expectBookings();
});
