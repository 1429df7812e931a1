// Links and notifications can open any page, for guests, learners and coaches.
import { people, type Person } from '../../local-backend/data/people';
import { sampleOrderId } from '../../local-backend/data/sampleOrderIds';
import { en as accountTexts } from '../../src/account/copy/en';
import { en as deletionTexts } from '../../src/account/deletion/copy/en';
import { enCatalog } from '../../src/i18n/catalogs/en';
import {
  notificationScenarioTable,
  type NotificationSubject,
} from '../../src/notifications/notificationScenarios';
import { storedConversation } from '../support/conversations';
import type { TestBackend } from '../support/TestBackend';
import type { Phone } from './support/Phone';
import { signIn } from './support/signIn';
import { expect, test } from './support/test';

const { auth, coachLaunch, coachWallet, navigation, orders } = enCatalog;

const ORDER = sampleOrderId('completed');
const COACH = people.secondCoach.id;
const CONVERSATION = /off-platform deals/;
const ONLY_FOR_COACHES = orders.errors.COACH_ROLE_REQUIRED;

/** A link, and a text that only its page contains. */
type Pages = Record<string, string | RegExp>;

const FOR_ANYBODY: Pages = {
  search: 'Results for',
  [`coaches/${COACH}`]: 'Good fit for your trip?',
  [`saved/coaches/${COACH}`]: 'Good fit for your trip?',
  'app/account': navigation.account.legalSubtitle,
  'account/language': navigation.language.description,
  'account/currency': navigation.currency.description,
  'account/settings': /^Current: English/,
  'account/about': navigation.about.website,
  'account/legal': navigation.legalHub.description,
};

const forSignedIn = (threadId: string): Pages => ({
  'app/messages': 'Needs reply',
  [`app/messages/${threadId}`]: CONVERSATION,
  'app/orders': 'All orders',
  [`app/orders/${ORDER}`]: 'Lesson details',
  'app/account/points': accountTexts.ledger,
  'app/invite': accountTexts.inviteCode,
  'app/account/notifications': navigation.notifications.markAllRead,
  'app/account/notifications/detail?title=Refund': navigation.notifications.markAllRead,
});

const FOR_LEARNERS: Pages = {
  saved: 'Ben Whitaker',
  [`booking/${COACH}`]: 'Confirm lesson details',
  [`saved/booking/${COACH}`]: 'Confirm lesson details',
  [`app/orders/${ORDER}/review`]: 'How was your lesson?',
  [`orders/${ORDER}/success`]: 'Before the lesson',
  [`app/payment/return?orderId=${sampleOrderId('awaitingCoach')}`]: 'Booking progress',
};

const FOR_COACHES: Pages = {
  'coach/schedule': '3 days',
  'app/coach/onboarding': coachLaunch.realName,
  'account/coach/dashboard': `Hello, ${people.coach.name}`,
  'account/coach/availability': 'Next 30 days',
  'account/coach/pricing': coachLaunch.hourlyPrice,
  'account/coach/orders': 'All orders',
  'app/coach/wallet': coachWallet.available,
  'account/coach/reviews': 'Student reviews',
  'account/coach/profile': coachLaunch.profileCompleteness,
};

const TEXT_ABOUT: Record<NotificationSubject, string | RegExp> = {
  account: navigation.account.legalSubtitle,
  points: accountTexts.ledger,
  coach_onboarding: coachLaunch.realName,
  coach_wallet: coachWallet.available,
  order: 'Lesson details',
  review: 'How was your lesson?',
  message: CONVERSATION,
};

const threadOf = async (backend: TestBackend) => (await storedConversation(backend)).thread.id;

async function openAs(phone: Phone, person: Person): Promise<void> {
  await phone.open('tarnova://app/invite');
  await signIn(phone, person);
  await seeAndLeave(phone, accountTexts.inviteCode);
}

/** Checks that the back action leads to another page of the app, and does not leave it. */
async function seeAndLeave(phone: Phone, text: string | RegExp): Promise<void> {
  await phone.see(text);
  await phone.back();
  await phone.seeNo(text);
  expect(phone.device.isInFront).toBe(true);
  await phone.endTabChange();
}

async function visit(phone: Phone, pages: Pages, instead?: string): Promise<void> {
  for (const [link, text] of Object.entries(pages)) {
    await test.step(link, async () => {
      await phone.open(`tarnova://${link}`);
      await seeAndLeave(phone, instead ?? text);
    });
  }
}

test.beforeEach(() => test.slow());

test.afterEach(({ phone }) => {
  expect([...phone.native.fetch.onDisk.keys()]).toEqual([]);
});

test('a guest sees the public pages, and signs in for all others', async ({ phone, backend }) => {
  await phone.open('tarnova://');
  await phone.see('Where would you like');
  await visit(phone, FOR_ANYBODY);
  const guarded = { ...forSignedIn(await threadOf(backend)), ...FOR_LEARNERS, ...FOR_COACHES };
  await visit(phone, { ...guarded, 'coach/workspace': '' }, auth.emailPasswordContinue);

  await phone.restart('tarnova://app/coach/wallet');
  await signIn(phone, people.coach);
  await seeAndLeave(phone, coachWallet.available);
});

test('a learner can open every page except those of coaches', async ({ phone, backend }) => {
  await openAs(phone, people.learner);
  await visit(phone, { ...forSignedIn(await threadOf(backend)), ...FOR_LEARNERS });
  const { 'account/coach/dashboard': _home, ...tools } = FOR_COACHES;
  await visit(phone, tools, ONLY_FOR_COACHES);
  expect(phone.device.network.requests.join()).not.toContain('/api/mobile/coach/');
  const homes = { 'account/coach/dashboard': '', 'coach/workspace': '' };
  await visit(phone, homes, 'Create a coach account');

  // These pages have no links.
  await phone.open('tarnova://app/account');
  await phone.tap(new RegExp(navigation.account.editProfileCta));
  await seeAndLeave(phone, accountTexts.displayName);
  await phone.open('tarnova://account/settings');
  await phone.tap(new RegExp(navigation.settings.deleteAccountTitle));
  await seeAndLeave(phone, deletionTexts.activeOrders);
});

test('a coach can open every page, but can neither book nor review', async ({ phone, backend }) => {
  await openAs(phone, people.coach);
  await visit(phone, { ...forSignedIn(await threadOf(backend)), ...FOR_COACHES });
  await visit(phone, {
    [`booking/${COACH}`]: 'Coach accounts cannot book lessons',
    [`app/orders/${ORDER}/review`]: orders.errors.NOT_ALLOWED,
  });
  await phone.open('tarnova://coach/workspace');
  await phone.see(`Hello, ${people.coach.name}`);
});

for (const person of [people.learner, people.coach]) {
  test(`each notification opens its page for ${person.note}, or else its own text`, async ({
    phone,
    backend,
  }) => {
    await openAs(phone, person);
    const about = { order_id: ORDER, thread_id: await threadOf(backend) };
    for (const [scenario, [audience, subject]] of notificationScenarioTable) {
      const isTheirs = audience === 'any' || audience === person.standing.role;
      const push = { id: scenario, to: '', title: scenario, body: '', channelId: '' };
      await test.step(scenario, async () => {
        phone.native.notifications.tap({ ...push, data: { scenario, ...about } });
        await seeAndLeave(phone, isTheirs ? TEXT_ABOUT[subject] : scenario);
      });
    }
  });
}
