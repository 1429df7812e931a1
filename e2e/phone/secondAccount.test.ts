import { people, SAMPLE_PASSWORD } from '../../local-backend/data/people';
import { enCatalog } from '../../src/i18n/catalogs/en';
import { ORIGIN } from '../support/browser';
import { storedConversation } from '../support/conversations';
import type { TestBackend } from '../support/TestBackend';
import type { Phone } from './support/Phone';
import { signIn } from './support/signIn';
import { expect, test } from './support/test';

const { auth, coachLaunch, common, navigation } = enCatalog;
const { learner: first, secondLearner: second } = people;
const NEW_PASSWORD = 'fresh snow';

async function pushToFirst(phone: Phone, backend: TestBackend): Promise<number> {
  const { length: earlier } = await backend.pushes();
  await backend.notify(first, { scenario: 'points.ledger_change', title: 'Private' });
  const pushes = (await backend.pushes()).slice(earlier);
  pushes.forEach(phone.native.notifications.receive);
  return pushes.length;
}

async function callRecovery(phone: Phone, call: string, body: object) {
  const { body: response } = await phone.device.network.send({
    url: `${ORIGIN}/api/mobile/auth/recovery/${call}`,
    method: 'POST',
    headers: [['content-type', 'application/json']],
    body: Buffer.from(JSON.stringify(body)),
  });
  return JSON.parse(response.toString()).data;
}

/** The link that the server sends to the first user. */
async function recoveryLink(phone: Phone, backend: TestBackend): Promise<string> {
  await callRecovery(phone, 'email/request', { email: first.email });
  return (await backend.outbox(first.email)).at(-1)?.link ?? '';
}

const waysToLeave: Record<string, (phone: Phone, backend: TestBackend) => Promise<void>> = {
  async 'signs out'(phone, backend) {
    await phone.open('tarnova://account');
    await phone.tap(common.logout);
    await phone.see('Where would you like');
    expect(await pushToFirst(phone, backend)).toBe(0);
  },

  async 'signs out on a connection that hangs, and closes the app'(phone, backend) {
    await phone.open('tarnova://account');
    await backend.plan({ path: '/auth/v1/logout', delayMs: 60_000, lose: 'request' });
    await phone.tap(common.logout);
    await phone.restart('tarnova://account');
    await phone.control(common.loginOrRegister);
  },

  async 'is signed out by the server while the app is closed'(phone, backend) {
    const refusal = { status: 400, body: { error_code: 'refresh_token_not_found' } };
    phone.device.killProcess();
    await backend.plan({ path: '/auth/v1/token', respond: refusal });
    const { stored } = phone.native.secureStore;
    for (const [key, text] of stored)
      stored.set(key, text.replace(/"expires_at":\d+/, '"expires_at":1'));
    await phone.open('tarnova://account');
    await phone.control(common.loginOrRegister);
  },

  async 'sets a new password on another device'(phone, backend) {
    const tokenHash = (await recoveryLink(phone, backend)).split('token_hash=')[1];
    const { operationToken } = await callRecovery(phone, 'validate', { tokenHash });
    await callRecovery(phone, 'password', { operationToken, password: NEW_PASSWORD });
    await phone.open('tarnova://messages');
    await phone.see('Where would you like');
    expect(phone.native.secureStore.stored.size).toBe(0);
  },

  async 'recovers the password'(phone, backend) {
    await phone.open(await recoveryLink(phone, backend));
    await phone.tap(auth.recoverySetTitle);
    await phone.type(auth.recoveryNewPassword, NEW_PASSWORD);
    await phone.type(auth.recoveryConfirmPassword, NEW_PASSWORD);
    await phone.tap(auth.recoveryUpdatePassword);
    await phone.see(auth.recoverySuccessTitle);
    expect(phone.native.secureStore.stored.size).toBe(0);
    await phone.tap(auth.backToLogin);
    await phone.field(auth.emailAddress);
  },
};

for (const [way, leave] of Object.entries(waysToLeave)) {
  test(`the next user finds no data of one who ${way}`, async ({ phone, backend }) => {
    const { asyncStorage, notifications } = phone.native;
    const plainStore = () => [...asyncStorage.stored.values()].join();
    const conversation = `tarnova://messages/${(await storedConversation(backend)).thread.id}`;
    await phone.open(conversation);
    await signIn(phone, first);
    await phone.type('Write a message', 'Private');
    await phone.until('the draft to be stored', () => plainStore().includes('Private'));
    await phone.open('tarnova://account/settings');
    await phone.tap(navigation.settings.pushTitle);
    await phone.see(navigation.settings.pushEnabledToast);
    await pushToFirst(phone, backend);
    await phone.until('the notification', () => notifications.tray[0]);

    await leave(phone, backend);
    await phone.until('the tray to be cleared', () => notifications.tray.length === 0);

    // If the server missed the sign-out, it keeps sending pushes until the device is registered for the
    // next user.
    await phone.background();
    await pushToFirst(phone, backend);
    await phone.open(conversation);
    await signIn(phone, second);
    await phone.until('the device to be registered for the next user', () => {
      const keys = [...asyncStorage.stored.keys()].filter((key) => /push-registration/.test(key));
      return keys.length === 1 && keys[0]?.endsWith(second.id) && notifications.tray.length === 0;
    });
    expect(await pushToFirst(phone, backend)).toBe(0);
    await phone.open('tarnova://messages');
    await phone.see(people.secondCoach.name);
    expect(phone.texts().join()).not.toContain('Private');
    expect(plainStore()).not.toContain(SAMPLE_PASSWORD);
    expect(plainStore()).not.toMatch(/refresh_token|fresh snow/);
  });
}

test('photos that are uploading for one coach do not reach the next one’s profile', async ({
  phone,
  backend,
}) => {
  const { device, native } = phone;
  const { network } = device;
  const studio = 'tarnova://account/coach/profile';
  const presigned = () => backend.calls('/api/mobile/coach/onboarding/assets/presign');
  await phone.open(studio);
  await signIn(phone, people.approvedCoach);
  await phone.tap(coachLaunch.profileTabMedia);
  await phone.tap(coachLaunch.deleteMedia);
  await phone.see(coachLaunch.deleteMediaTitle);
  await phone.tap(coachLaunch.deleteMedia);
  await phone.tap('Choose photos (up to 3)');
  await phone.until('the picker', native.imagePicker.isOpen);

  // The app uploads two photos at a time. Both uploads wait until the next coach has signed in.
  let continueUploads = () => {};
  const nextSignIn = new Promise<void>((resolve) => (continueUploads = resolve));
  const send = network.send.bind(network);
  network.send = async (request) => {
    if (request.method === 'PUT') await nextSignIn;
    return send(request);
  };
  native.imagePicker.pick(...['a', 'b', 'c'].map((name) => ({ fileName: `${name}.jpg` })));
  await expect.poll(presigned).toHaveLength(2);
  await phone.open('tarnova://account');
  await phone.tap(common.logout);
  await phone.see('Where would you like');
  await phone.open(studio);
  await signIn(phone, people.coach);
  continueUploads();

  await phone.tap(coachLaunch.profileTabMedia);
  await phone.see('5/5');
  expect(await presigned()).toHaveLength(2);
  expect(await backend.calls('/api/mobile/coach/profile/media')).toEqual([]);
});
