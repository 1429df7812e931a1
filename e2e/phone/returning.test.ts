// People who come back later, or whose phone has a fault, are still signed in.
import { people } from '../../local-backend/data/people';
import { enCatalog } from '../../src/i18n/catalogs/en';
import { signIn } from './support/signIn';
import { expect, test } from './support/test';

const HOUR_MS = 3_600_000;
const { coach, learner, secondLearner } = people;

test.describe('without a connection', () => {
  test.use({ expectedErrors: [/Unable to resolve host/] });

  test('a learner reads three hours later where to meet', async ({ phone, backend }) => {
    await phone.open('tarnova://messages');
    await signIn(phone, learner);
    await phone.see(coach.name);
    phone.device.killProcess();
    await phone.skipTime(3 * HOUR_MS);

    phone.native.netInfo.setConnected(false);
    const begin = Date.now();
    await phone.open('tarnova://messages');
    await phone.see(coach.name);
    expect(Date.now() - begin).toBeLessThan(5_000);

    const refreshed = async () => (await backend.calls('/auth/v1/token')).length;
    expect(await refreshed()).toBe(1);
    phone.native.netInfo.setConnected(true);
    await expect.poll(refreshed).toBe(2);
    await phone.open('tarnova://account');
    await phone.control(enCatalog.common.logout);
  });
});

test('a sign-out that could not be finished does not sign out the next user', async ({ phone }) => {
  const { stored } = phone.native.asyncStorage;
  await phone.open('tarnova://account');
  await phone.control(enCatalog.common.loginOrRegister);
  stored.set('tarnova:sign-out', 'begun');
  await phone.tap(enCatalog.common.loginOrRegister);
  await signIn(phone, secondLearner);
  await phone.restart('tarnova://account');
  await phone.control(enCatalog.common.logout);
});

test('a key store that fails for a while signs nobody out', async ({ phone }) => {
  await phone.open('tarnova://messages');
  await signIn(phone, learner);
  await phone.see(coach.name);
  const { breakKeyStore } = phone.native.secureStore;
  breakKeyStore(true);
  await phone.open('tarnova://orders');
  await phone.see(coach.name);

  phone.device.killProcess();
  await phone.open('tarnova://account');
  setTimeout(() => breakKeyStore(false), 500);
  await phone.control(enCatalog.common.logout);
});
