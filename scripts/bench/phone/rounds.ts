/*
 * Plays fixed tours through the app as a guest, a learner or a coach, and has the phone record the
 * cost of the measured steps. Such a step usually acts and then waits for a text that proves the
 * result is on the screen. The order within a round matters, because presses and keystrokes work
 * on the page that is open at that moment. Signing in and filling the picture cache are separate
 * preparations, which the rounds do not do themselves.
 */
import { signIn } from '../../../e2e/phone/support/signIn';
import type { TestBackend } from '../../../e2e/support/TestBackend';
import { people, type Person } from '../../../local-backend/data/people';
import { sampleOrderId } from '../../../local-backend/data/sampleOrderIds';
import type { Conversation } from '../../../local-backend/rules/conversations';
import { enCatalog } from '../../../src/i18n/catalogs/en';
import type { MeteredPhone } from './MeteredPhone';

export const BARE_START = 'start: bare app';
export const GUEST_START = 'start: guest';
const SEARCH_FORM = 'View results';
/** As many as the app keeps. */
const CACHED_PICTURES = 128;

function start(phone: MeteredPhone, name: string, text: string): Promise<void> {
  // Quitting comes before the measurement, so the end of the old process is not part of the
  // start's cost.
  phone.quit();
  return phone.measure(name, () => phone.open().then(() => phone.see(text)));
}

function open(phone: MeteredPhone, name: string, path: string, text: string | RegExp) {
  return phone.measure(`open: ${name}`, () =>
    phone.open(`tarnova://${path}`).then(() => phone.see(text)),
  );
}

function press(phone: MeteredPhone, name: string, control: string | RegExp, text: string | RegExp) {
  return phone.measure(`open: ${name}`, () => phone.tap(control).then(() => phone.see(text)));
}

/**
 * Measures a keystroke within a word. The first letter is not measured, because it also opens the
 * keyboard and enables buttons.
 */
async function keystroke(phone: MeteredPhone, name: string, field: string): Promise<void> {
  await phone.type(field, 'n');
  await phone.rest();
  await phone.measure(`keystroke: ${name}`, async () => phone.native.keyboard.write('ni'), 50);
  // Clearing the field and hiding the keyboard may cause work too, which has to settle before the
  // next step is measured.
  phone.native.keyboard.write('');
  phone.native.keyboard.hide();
  await phone.rest();
}

async function tick(phone: MeteredPhone): Promise<void> {
  const timeLeft = () => phone.texts().find((text) => /^\d+:\d\d$/.test(text));
  // The default value is evaluated at each call, so `shown` is the time on the screen when that
  // wait begins.
  const nextSecond = (shown = timeLeft()) => phone.until('a tick', () => timeLeft() !== shown);
  // Waiting for one change first makes the measurement begin just after a tick, so that it covers
  // about one whole interval.
  await nextSecond();
  await phone.measure('tick: time left to pay', nextSecond, 50);
}

export async function conversationPath(backend: TestBackend): Promise<string> {
  return `messages/${(await backend.post<Conversation>('conversation')).thread.id}`;
}

export async function signInOnce(phone: MeteredPhone, person: Person): Promise<void> {
  await phone.open('tarnova://orders');
  await signIn(phone, person);
  // Work after the sign-in has to settle before the process is killed. Quitting then deletes the
  // stored page, so the next start does not return to the orders.
  await phone.rest();
  phone.quit();
  // The next start is by the app's icon, of an app that was swiped away.
  phone.device.launchLink = null;
}

/** Fills up the picture cache with copies of one of its pictures, as on a regular user's phone. */
export function fillPictureCache(...phones: MeteredPhone[]): void {
  const cachedBy = ({ device }: MeteredPhone) =>
    [...device.files].filter(([uri]) => uri.endsWith('.webp'));
  const [uri, file] = phones.flatMap(cachedBy)[0] ?? [];
  if (!uri || !file) throw new Error('The app has cached no picture.');
  // Numbering starts at the count already cached: a phone with 5 pictures gets copy5 to copy127
  // and ends at 128, and one with 128 gets none.
  for (const phone of phones)
    for (let count = cachedBy(phone).length; count < CACHED_PICTURES; count += 1)
      phone.device.writeFile(uri.replace(/[^/]+$/, `copy${count}.webp`), file.bytes);
}

export const bareStart = (phone: MeteredPhone) => start(phone, BARE_START, 'A bare app');
export const guestStart = (phone: MeteredPhone) => start(phone, GUEST_START, SEARCH_FORM);
/**
 * This waits for the same text as a guest's start, so the phone must already be signed in for the
 * figures to be a learner's.
 */
export const learnerStart = (phone: MeteredPhone) => start(phone, 'start: learner', SEARCH_FORM);
export const coachStart = (phone: MeteredPhone) =>
  start(phone, 'start: coach', 'Settled this month');

export async function guestRound(phone: MeteredPhone): Promise<void> {
  await guestStart(phone);
  await keystroke(phone, 'search form', enCatalog.search.keywordLabel);
}

export async function learnerRound(phone: MeteredPhone, backend: TestBackend): Promise<void> {
  const conversation = await conversationPath(backend);
  await learnerStart(phone);
  await open(phone, 'results', 'search', 'Details');
  await open(phone, "coach's page", `coaches/${people.coach.id}`, 'Teaching style');
  await open(phone, 'booking', `booking/${people.coach.id}`, 'Adult riders');
  await open(phone, 'saved coaches', 'saved', 'Details');
  await open(phone, 'bookings', 'orders', 'Pay now');
  await press(phone, 'all bookings', /^All orders/, people.coach.name);
  await keystroke(phone, 'order number', 'Search order number');
  await open(phone, 'order', `orders/${sampleOrderId('unpaid')}`, 'Time left to pay');
  await tick(phone);
  await open(phone, 'inbox', 'messages', 'Needs reply');
  // Leaves the inbox without measuring, so that the next step can measure the return through its
  // tab.
  await phone.tap('Search');
  await phone.rest();
  await press(phone, 'inbox, by its tab', /Messages$/, 'Needs reply');
  await open(phone, 'conversation', conversation, 'For your transaction security');
  await keystroke(phone, 'message', 'Write a message');
  // The number from 0 to 999 makes it unlikely that a message of an earlier round is found
  // instead.
  const content = `See you at lift ${Date.now() % 1000}`;
  await phone.measure('incoming message', async () => {
    await backend.post('messages', { from: 'coach', content });
    await phone.see(content);
  });
  await open(phone, 'account', 'account', 'Settings');
  await open(phone, 'notifications', 'account/notifications', 'Mark all as read');
}

export async function coachRound(phone: MeteredPhone): Promise<void> {
  await coachStart(phone);
  await open(phone, 'schedule', 'coach/schedule', /\d\d:00–\d\d:00/);
  // Every month has a 28th, so this text does not depend on the date.
  await press(phone, "schedule's month", 'Month', '28');
  // The app remembers the view.
  await phone.tap('Week');
  await phone.rest();
  // The learner's bookings have the same path. A different name keeps the report from mixing both
  // in one median.
  await open(phone, "coach's orders", 'orders', 'Expected earnings');
  await open(phone, 'available times', 'account/coach/availability', 'Already has times');
  await press(phone, 'manage times', /^Manage times/, /\d\d:00/);
  await open(phone, 'wallet', 'app/coach/wallet', 'Lesson income');
}
