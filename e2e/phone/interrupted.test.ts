// People switch to another app while a page loads or a request is running.
import { people, type Person } from '../../local-backend/data/people';
import { sampleOrderId } from '../../local-backend/data/sampleOrderIds';
import { enCatalog } from '../../src/i18n/catalogs/en';
import { signIn } from './support/signIn';
import { expect, test } from './support/test';

const { coachLaunch, coachWallet, orders } = enCatalog;

const COMPLETED = sampleOrderId('completed');

const PAGES: [Person, Record<string, string>][] = [
  [
    people.learner,
    {
      [`app/orders/${COMPLETED}`]: 'Lesson details',
      [`app/orders/${COMPLETED}/review`]: 'How was your lesson?',
      [`booking/${people.secondCoach.id}`]: 'Confirm lesson details',
      [`coaches/${people.secondCoach.id}`]: 'Good fit for your trip?',
    },
  ],
  [
    people.coach,
    {
      'account/coach/dashboard': `Hello, ${people.coach.name}`,
      'account/coach/availability': 'Next 30 days',
      'account/coach/pricing': coachLaunch.hourlyPrice,
      'account/coach/profile': coachLaunch.profileCompleteness,
      'app/coach/wallet': coachWallet.available,
    },
  ],
];

for (const [person, pages] of PAGES) {
  test(`${person.name}'s pages load although the app is in the background meanwhile`, async ({
    phone,
    backend,
  }) => {
    await phone.open('tarnova://app/invite');
    await signIn(phone, person);
    for (const [link, text] of Object.entries(pages)) {
      await backend.plan({ path: '/api/*', times: 3, delayMs: 300 });
      await phone.open(`tarnova://${link}`);
      await phone.background();
      await phone.open();
      await phone.see(text);
      await phone.back();
    }
  });
}

test('an order that a coach accepts before locking the phone is accepted on return', async ({
  phone,
  backend,
}) => {
  const id = sampleOrderId('awaitingCoach');
  await phone.open(`tarnova://app/orders/${id}`);
  await signIn(phone, people.coach);
  await phone.tap(orders.action.coachConfirmOrder);
  const boxes = () => phone.views().filter(({ props }) => props.role === 'checkbox');
  for (const box of boxes()) await phone.tap(box);
  await backend.plan({ path: `/api/mobile/coach/orders/${id}/*`, method: 'POST', delayMs: 500 });
  await phone.tap(orders.coach.approveConfirm);
  await phone.background();
  await expect
    .poll(async () => (await backend.ordersOf(people.learner)).find((one) => one.id === id)?.status)
    .not.toBe('pending_coach_confirmation');
  await phone.open();
  await phone.see(orders.status.statusCoachConfirmed);
  expect(phone.texts().join()).not.toContain('Something went wrong');
});
