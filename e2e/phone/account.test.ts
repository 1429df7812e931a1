/*
 * Covers the account pages of the phone app where they meet the device: photo picker, back action,
 * share sheet, connection and selectable text. The tests open the app by its own link, act through
 * the phone object, and read from its native parts or the backend what really left the app. Labels
 * mostly come from the app's own copy.
 */
import { people } from '../../local-backend/data/people';
import { en as c } from '../../src/account/copy/en';
import { en as d } from '../../src/account/deletion/copy/en';
import { LEGAL_SUPPORT_EMAIL } from '../../src/domain/legal/operator';
import { enCatalog } from '../../src/i18n/catalogs/en';
import type { Phone } from './support/Phone';
import { signIn } from './support/signIn';
import { expect, test } from './support/test';

async function openAccount(phone: Phone): Promise<void> {
  await phone.open('tarnova://account');
  await phone.tap(enCatalog.common.loginOrRegister);
  await signIn(phone, people.learner);
}

test('a photo from the picker becomes the avatar, and back asks before it is lost', async ({
  phone,
  backend,
}) => {
  const { imagePicker } = phone.native;
  await openAccount(phone);
  await phone.tap('Edit profile');
  await phone.tap(c.editPhoto);
  await phone.tap(new RegExp(c.uploadPhoto));
  await phone.until('the picker', imagePicker.isOpen);
  // The picker was opened exactly once, with a square crop.
  expect(imagePicker.opened).toMatchObject([{ allowsEditing: true, aspect: [1, 1] }]);
  imagePicker.pick({ fileName: 'me.jpg' });
  await phone.control(c.save);
  // The picked file must not stay on the device. It is looked for by name once the save button is
  // there.
  await phone.until(
    'the photo to be deleted',
    () => !/Image/.test([...phone.device.files.keys()].join()),
  );

  // The first back raises the question about unsaved changes. The second closes that question and
  // not the page, so the photo can still be saved.
  await phone.back();
  await phone.see(c.unsavedTitle);
  await phone.back();
  await phone.seeNo(c.unsavedTitle);
  await phone.tap(c.save);
  await phone.see(c.saved);
  // The profile must hold a web address, not the path of a file on this phone.
  expect(await backend.lastBody('PATCH', '/api/mobile/account/profile')).toMatchObject({
    avatarUrl: expect.stringMatching(/^https:/),
  });

  await phone.type(c.displayName, 'Mia Snow');
  await phone.back(); // the keyboard
  await phone.back();
  await phone.tap(c.leave);
  await phone.control('Edit profile');
});

test('a code can be entered although Android has requested it twice', async ({
  phone,
  backend,
}) => {
  const email = 'mia@tarnova.example';
  await openAccount(phone);
  await phone.tap('Edit profile');
  await phone.tap(new RegExp(`${c.email}$`));
  await phone.type(c.newEmail, email);
  // The request for the code reaches the server twice, while the learner taps once. The mailed
  // code must still be accepted.
  await backend.plan({ path: '/auth/v1/user', method: 'PUT', isRepeated: true });
  await phone.tap(c.sendCode);
  await phone.see(c.codeSentEmail);
  const [message] = await backend.outbox(email);
  await phone.type(c.verificationCode, message?.code ?? '');
  await phone.tap(c.verifyAndSave);
  await phone.see(email);
});

test('an export opens the share sheet, and can be shared again without a connection', async ({
  phone,
}) => {
  const { sharing, netInfo } = phone.native;
  await openAccount(phone);
  await phone.tap(new RegExp(`^${enCatalog.navigation.account.settings}`));
  await phone.tap(/^Delete account/);
  await phone.tap(d.exportData);
  await phone.until('the share sheet', sharing.isOpen);
  expect(sharing.shared).toMatchObject([
    { mimeType: 'application/json', text: expect.stringContaining(people.learner.email) },
  ]);
  // The app reports the export as ready after the share sheet has closed.
  sharing.close();
  await phone.see(d.exportReady);

  netInfo.setConnected(false);
  await phone.tap(d.shareAgain);
  await phone.until('the share sheet', sharing.isOpen);
  // Without a connection nothing can be exported anew, so the second sharing must offer the very
  // same content.
  expect(sharing.shared[1]).toEqual(sharing.shared[0]);
});

test('on a phone without a mail app, "Contact support" shows the address', async ({ phone }) => {
  await phone.open('tarnova://account');
  await phone.tap(/^About/);
  await phone.tap(enCatalog.navigation.about.support);
  // The text must be the address and nothing else, and selectable, so that it can be copied.
  await phone.find(
    'the address',
    ({ props, text }) => text === LEGAL_SUPPORT_EMAIL && props.selectable === true,
  );
});
