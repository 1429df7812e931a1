import { people } from '../../local-backend/data/people';
import { enCatalog } from '../../src/i18n/catalogs/en';
import { storedConversation, writeAsOther } from '../support/conversations';
import type { Phone } from './support/Phone';
import { signIn } from './support/signIn';
import { expect, test } from './support/test';

const { settings, notifications: center } = enCatalog.navigation;

async function turnPushOn(phone: Phone): Promise<void> {
  await phone.open('tarnova://app/account/notifications');
  await signIn(phone, people.learner);
  await phone.see(center.markAllRead);
  await phone.open('tarnova://account/settings');
  await phone.tap(settings.pushTitle);
}

test('the app creates its channels before it asks for push, and a tap opens its page in every state', async ({
  phone,
  backend,
}) => {
  const { notifications } = phone.native;
  await turnPushOn(phone);
  await phone.see(settings.pushEnabledToast);
  expect(notifications.channelsWhenAsked).toEqual([4]);

  const waysToLeave = [
    async () => undefined,
    () => phone.background(),
    () => phone.closeWindow(),
    async () => phone.device.killProcess(),
  ];
  const badgeCalls = () =>
    phone.device.network.requests.filter((request) => /^POST .*badge$/.test(request));
  for (const [earlierTaps, leave] of waysToLeave.entries()) {
    await phone.open('tarnova://account/settings');
    await phone.see(settings.description);
    await leave();
    await backend.notify(people.learner, { scenario: 'points.ledger_change', title: 'Points' });
    (await backend.pushes()).slice(-1).forEach(notifications.receive);
    notifications.tap(await phone.until('the notification', () => notifications.tray[0]));
    await phone.find(
      'the points',
      (view) => view.props.title === enCatalog.navigation.points.title,
    );
    await phone.seeNo(settings.description);
    await expect.poll(badgeCalls).toHaveLength(earlierTaps + 1);
    await phone.back();
  }
});

test('a tapped notification opens once, although Android repeats it, and only for its user', async ({
  phone,
  backend,
}) => {
  const { notifications } = phone.native;
  const points = enCatalog.navigation.points.title;
  const showsPoints = () => phone.views().some(({ props }) => props.title === points);
  const nextPush = async () => {
    await backend.notify(people.learner, { scenario: 'points.ledger_change', title: 'Points' });
    const [push] = (await backend.pushes()).slice(-1);
    if (!push) throw new Error('No notification was sent.');
    return push;
  };
  const leaveSettingsAndReturn = async () => {
    const lastPage = () => phone.native.asyncStorage.stored.get('tarnova:navigation-restore:v1');
    await phone.open('tarnova://account/settings');
    await phone.until('the page to be stored', () => lastPage()?.includes('Settings'));
    await phone.restart();
    await phone.see(settings.description);
    await phone.closeWindow();
    await phone.open();
    await phone.see(settings.description);
    expect(showsPoints()).toBe(false);
  };

  await turnPushOn(phone);
  await phone.see(settings.pushEnabledToast);
  phone.device.killProcess();
  notifications.tap(await nextPush());
  await phone.until('the points', showsPoints);
  await leaveSettingsAndReturn();

  const late = await nextPush();
  await phone.open('tarnova://account');
  await phone.tap(enCatalog.common.logout);
  await phone.see('Where would you like');
  notifications.tap(late);
  await phone.open('tarnova://account');
  await phone.tap(enCatalog.common.loginOrRegister);
  await signIn(phone, people.coach);
  await phone.see(people.coach.name);
  expect(showsPoints()).toBe(false);
  await leaveSettingsAndReturn();
});

test('what has been read leaves the tray, even if it arrived while the app was not open', async ({
  phone,
  backend,
}) => {
  const { notifications } = phone.native;
  const tray = () => notifications.tray.map(({ title, body }) => body || title);
  await backend.reset('empty');
  await turnPushOn(phone);
  await phone.see(settings.pushEnabledToast);
  await phone.background();
  const coaches = [people.coach, people.secondCoach].map(({ id }) => ({ coachId: id }));
  const [first = {}, second = {}] = coaches;
  const { length: earlier } = await backend.pushes();
  await writeAsOther(backend, { ...first, from: 'coach', content: 'At the gondola' });
  await writeAsOther(backend, { ...second, from: 'coach', content: 'Bring gloves' });
  await backend.notify(people.learner, { scenario: 'points.ledger_change', title: 'Points' });
  await writeAsOther(backend, { ...first, from: 'coach', content: 'On the left' });
  (await backend.pushes()).slice(earlier).forEach(notifications.receive);
  expect(tray()).toEqual(['At the gondola', 'Bring gloves', 'Points', 'On the left']);

  const linkTo = async (conversation: object) =>
    `tarnova://messages/${(await storedConversation(backend, conversation)).thread.id}`;
  await phone.open(await linkTo(first));
  await phone.until('the read messages to go', () => tray().length === 2);
  expect(tray()).toEqual(['Bring gloves', 'Points']);
  await phone.open('tarnova://app/account/notifications');
  await phone.tap(center.markAllRead);
  await phone.open(await linkTo(second));
  await phone.until('the tray to be empty', () => tray().length === 0);
});

for (const service of ['refusing', 'silent'] as const) {
  test(`a phone whose push service is ${service} can use the app without push`, async ({
    phone,
  }) => {
    phone.native.notifications.service = service;
    await turnPushOn(phone);
    await expect(async () => {
      if (service === 'silent') await phone.skipTime(1_000);
      expect(phone.texts()).toContain(settings.notificationsSaveError);
    }).toPass({ intervals: [50] });
    await phone.control(settings.pushTitle);

    await phone.restart();
    await phone.see(settings.description);
    await phone.open('tarnova://app/account/notifications');
    await phone.see(center.markAllRead);
  });
}
