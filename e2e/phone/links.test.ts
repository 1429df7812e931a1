import { people } from '../../local-backend/data/people';
import { enCatalog } from '../../src/i18n/catalogs/en';
import { ORIGIN } from '../support/browser';
import { signIn } from './support/signIn';
import { expect, test } from './support/test';

const COACH = `${ORIGIN}/coaches/${people.coach.id}`;
const recovery = (token: string) => `${ORIGIN}/app/auth/recovery#type=recovery&token_hash=${token}`;

test('a new window opens its own link, even in a process that has already opened one', async ({
  phone,
}) => {
  await phone.open('tarnova://search');
  await phone.control(/Details$/);

  await phone.closeWindow();
  await phone.open(COACH);
  await phone.see('Book lesson');
});

test('a recovery has dark status icons and a way back, and does not use up later links', async ({
  phone,
}) => {
  await phone.open(recovery('first'));
  await phone.control('Request a new link');
  await expect.poll(phone.native.statusBar.icons).toBe('dark');

  await phone.tap('Request a new link');
  await phone.field(enCatalog.auth.emailAddress);
  await phone.back();
  await phone.see('Where would you like');
  expect(phone.device.isInFront).toBe(true);

  await phone.closeWindow();
  await phone.open(recovery('second'));
  await phone.control('Request a new link');
});

test('an invitation that opens the app is claimed once its user has signed in', async ({
  phone,
  backend,
}) => {
  await phone.open(`${ORIGIN}/app/account?ref=FRIEND42`);
  await phone.tap(/^Saved/);
  await signIn(phone, people.learner);
  await expect.poll(() => backend.calls('/rest/v1/rpc/claim_invite_attribution')).not.toEqual([]);
});

test('a window that is restored does not open its link again', async ({ phone }) => {
  await phone.open(recovery('used'));
  await phone.tap('Request a new link');
  await phone.field(enCatalog.auth.emailAddress);
  await phone.restart();
  await phone.see('Where would you like');

  const { stored } = phone.native.asyncStorage;
  const invitation = 'a12.pending-invite-ref';
  await phone.restart(`${ORIGIN}/app/account?ref=FRIEND42`);
  await phone.until('the invitation', () => stored.has(invitation));
  // The app deletes the invitation once it has been claimed.
  stored.delete(invitation);
  await phone.restart();
  await phone.control(/^Saved/);
  await phone.closeWindow();
  await phone.open();
  await phone.control(/^Saved/);
  expect(stored.has(invitation)).toBe(false);
});
