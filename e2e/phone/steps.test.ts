// A screen reader stays on the pressed button if the next step uses it again for another action.
import { people } from '../../local-backend/data/people';
import { enCatalog } from '../../src/i18n/catalogs/en';
import type { Phone } from './support/Phone';
import { signIn } from './support/signIn';
import { test } from './support/test';

const { auth, booking, coachLaunch, coachWallet, orders } = enCatalog;

async function pressOnce(phone: Phone, name: string): Promise<void> {
  const button = await phone.control(name);
  await phone.tap(button);
  await phone.until(`the pressed "${name}" to go`, () => !phone.views().includes(button));
}

test('the pressed button goes with its step, in a booking and in a reschedule', async ({
  phone,
  backend,
}) => {
  const times: [number, 'morning' | 'afternoon'][] = [[19, 'morning']];
  await backend.placeOrder({ upTo: 'placed', times });
  const order = await backend.placeOrder({ upTo: 'accepted' });
  await phone.open(`tarnova://booking/${people.coach.id}`);
  await signIn(phone, people.learner);
  await phone.tap(/^Choose resort/);
  await phone.tap(/^Niseko United/);
  await pressOnce(phone, booking.next);

  await phone.open(`tarnova://orders/${order.id}`);
  await phone.tap(orders.action.applyReschedule);
  await phone.tap(/· 3h$/);
  await pressOnce(phone, orders.reschedule.next);
  await phone.control(orders.reschedule.submit);
});

test("the pressed button goes with its step, in a withdrawal and in a coach's application", async ({
  phone,
  newPhone,
}) => {
  await phone.open('tarnova://orders');
  await signIn(phone, people.coach);
  await phone.open('tarnova://app/coach/wallet');
  await phone.tap(coachWallet.withdraw);
  await phone.type(coachWallet.withdrawAmount, '9000');
  await pressOnce(phone, coachWallet.reviewWithdrawal);

  const other = newPhone();
  await other.open('tarnova://orders');
  await signIn(other, people.rejectedCoach);
  await other.open('tarnova://account/coach/onboarding');
  await pressOnce(other, coachLaunch.identityContinue);
});

test('the pressed button goes with its step, on the sign-in page', async ({ phone }) => {
  await phone.open('tarnova://orders');
  await phone.tap(auth.loginByPhone);
  await phone.tap(auth.forgotPassword);
  await phone.type(auth.phoneNumber, '13800138000');
  await pressOnce(phone, auth.sendCode);
  await phone.control(auth.recoveryVerifyCode);
});
