// The longest end-to-end test: what one person does must appear on the other person's screen.
import type { Page } from '@playwright/test';

import { people } from '../../../local-backend/data/people';
import { enCatalog } from '../../../src/i18n/catalogs/en';
import { freeTimes } from '../../support/booking';
import { button, press } from '../../support/buttons';
import { dayInJapan } from '../../support/coachCalendar';
import { cardsOf } from '../../support/coachCards';
import { registerAsCoach, review } from '../../support/coachWorkspace';
import { screenOf } from '../../support/conversations';
import { acceptAsCoach, expectStatus, pointsOf, sheet } from '../../support/orderPage';
import { expect, test } from '../../support/test';
import { amountOf, decide, newWithdrawals } from '../../support/WalletPage';
import { Learner } from './Learner';
import { NewCoach } from './NewCoach';

const { coachLaunch, search } = enCatalog;

const RESORT = 'Furano';
const HOURLY_YEN = 9_000;
const FIRST_POINTS = 5_000;
const [MORNING, AFTERNOON] = [/09:00.*12:00/, /13:00.*16:00/];

const sum = (entries: { amount: number }[]) => entries.reduce((all, { amount }) => all + amount, 0);

/** Counts how often a text appears, across reloads. Call it before the page is opened. */
async function countShowings(page: Page, text: string): Promise<() => number> {
  let count = 0;
  await page.exposeFunction('countShowing', () => (count += 1));
  await page.addInitScript((wanted) => {
    let didShow = false;
    new MutationObserver(() => {
      const shows = Boolean(document.body?.textContent.includes(wanted));
      if (shows && !didShow) Reflect.get(window, 'countShowing')();
      didShow = shows;
    }).observe(document, { subtree: true, childList: true, characterData: true });
  }, text);
  return () => count;
}

test.use({ actionTimeout: 15_000 });

// This test takes longest. Tests start in the order of their paths, so here it is not the last to end.
test('a season leads from a coach’s registration to a payout, and its sums agree', async ({
  page,
  backend,
  secondPerson,
  picture,
}) => {
  test.setTimeout(300_000);
  const [firstDay, laterDay] = [dayInJapan(4), dayInJapan(6)];
  const person = people.secondLearner;
  const coach = new NewCoach(page);
  const greeting = page.getByText(`Hello, ${coach.name}`);
  const readyNotices = await countShowings(page, coachLaunch.bookableTitle);

  await test.step('the coach registers, applies and is approved', async () => {
    await registerAsCoach(page, backend, coach);
    await coach.apply();
    await review(backend, coach);
    await page.reload();
  });

  await test.step('a profile, a price and a week of times make the coach bookable', async () => {
    await coach.writeProfile(RESORT);
    await coach.publishPrice(HOURLY_YEN);
    expect(readyNotices()).toBe(0);
    await coach.publishWeek();
    await expect.poll(readyNotices).toBe(1);
    await expect(greeting).toBeVisible();
    await picture('ready');
  });

  await backend.post(`points/${person.id}`, { points: FIRST_POINTS });
  const learner = new Learner(await secondPerson(person), coach.name);

  await test.step('the learner finds the coach by resort and date, and asks', async () => {
    await learner.search(RESORT, firstDay);
    // The hourly price in yen, converted at the sample rate.
    await expect(learner.card).toContainText('US$59.40');
    await learner.card.click();
    await expect(button(learner.page, search.detailBookLesson)).toBeEnabled();
    await picture('found', learner.page);
    const [asking, answering] = [screenOf(learner.page), screenOf(page)];
    await press(learner.page, search.detailContactCoach);
    await asking.send('Do you teach beginners?');
    await coach.openTab('messages');
    await answering.row(person.name).click();
    await expect(answering.bubble('Do you teach beginners?')).toBeVisible();
    await answering.send('Gladly!');
    await expect(asking.bubble('Gladly!')).toBeVisible();
  });

  await test.step('the morning is booked with points, and accepted', async () => {
    await learner.openTab('search');
    await learner.book([MORNING, AFTERNOON]);
    await coach.openWaitingOrder('Awaiting coach confirmation');
    await acceptAsCoach(page);
  });

  const [booked] = await backend.ordersOf(person);
  if (!booked) throw new Error('No order was made.');
  const searchOf = (day: string) => `/search?q=${RESORT}&dateStart=${day}&dateEnd=${day}`;
  const openCoachOn = async (day: string) => {
    await learner.page.goto(searchOf(day));
    await learner.card.click();
  };

  await test.step('the afternoon is booked too, cancelled and refunded', async () => {
    await openCoachOn(firstDay);
    await learner.book([AFTERNOON]);
    expect(await pointsOf(learner.page)).toBe(0);
    await learner.openOrder('All orders', 'Awaiting coach confirmation');
    await learner.cancel();
    await backend.moveClock({ aheadMs: 5_000 });
    await expectStatus(learner.page, 'Refunded');
  });

  await test.step('the lesson moves to a whole day, and the difference is paid', async () => {
    await learner.openOrder('Upcoming', 'Confirmed');
    await learner.askForWholeDay(laterDay);
    await coach.openWaitingOrder('Reschedule pending');
    await press(page, 'Approve reschedule');
    await press(sheet(page), 'Approve reschedule');
    await expectStatus(page, 'Awaiting student top-up');
    await learner.openOrder('To do', 'Top-up required');
    await learner.payDifference();
  });

  await test.step('the first day is free again, and the later one is taken', async () => {
    await openCoachOn(firstDay);
    await press(learner.page, search.detailBookLesson);
    await press(learner.page, 'Next');
    await expect(freeTimes(learner.page)).toHaveText([MORNING, AFTERNOON]);
    await learner.page.goto(searchOf(laterDay));
    const results = cardsOf(learner.page).or(learner.page.getByText(search.emptyTitle));
    await expect(results.first()).toBeVisible();
    await expect(learner.card).toHaveCount(0);
  });

  await test.step('the lesson is completed, and the coach replies to its review', async () => {
    await backend.moveClock({ to: `${laterDay}T17:00:00+09:00` });
    await learner.openOrder('To do', 'Awaiting completion');
    await learner.completeAndReview('My first red run!');
    await coach.replyTo('My first red run!', 'Well skied!');
    await learner.page.goto(`/coaches/${booked.coachId}`);
    await expect(learner.page.getByText('Well skied!')).toBeVisible();
  });

  const { wallet } = coach;
  await coach.openWallet();
  const amounts = page.getByText(/^[+−]\D*[\d,]+$/);
  await expect(amounts).toHaveCount(2);
  const [income, fee] = [await amountOf(amounts.first()), await amountOf(amounts.last())];
  const { available: earnings } = await wallet.balances();

  await test.step('the sums agree', async () => {
    const orders = await backend.ordersOf(person);
    const charged = sum(orders.flatMap(({ charges }) => charges));
    const refunded = sum(orders.flatMap(({ refunds }) => refunds));
    // A point is worth one yen. The lesson earned 300 points, and the review 50.
    const pointsShare = FIRST_POINTS + 300 + 50 - (await pointsOf(learner.page));
    expect(charged - refunded).toBe(earnings + fee - pointsShare);
    expect({ income, fee, earnings, pointsShare, refunded }).toEqual({
      income: 6 * HOURLY_YEN,
      fee: 8_100,
      earnings: 45_900,
      pointsShare: 2_700,
      refunded: 3 * HOURLY_YEN - (FIRST_POINTS - 2_700),
    });
    const at = (time: string) => Date.parse(`${laterDay}T${time}:00+09:00`);
    expect(orders).toMatchObject([
      { status: 'completed', slots: [{ start: at('09:00') }, { start: at('13:00') }] },
      { status: 'refunded' },
    ]);
    await wallet.expectBalances({ frozen: 0, estimated: 0 });
    await picture('wallet');
  });

  await test.step('the coach withdraws it all', async () => {
    const account = { id: booked.coachId };
    await coach.addPayoutAccount();
    await wallet.withdraw();
    await wallet.button(wallet.texts.done).click();
    await wallet.expectBalances({ available: 0, frozen: earnings });
    await decide(backend, account, 'paid');
    await page.reload();
    await wallet.expectBalances({ available: 0, frozen: 0, estimated: 0 });
    expect(await newWithdrawals(backend, account)).toMatchObject([
      { status: 'paid', amountMinor: earnings },
    ]);
  });

  await coach.openTab('workspace');
  await expect(greeting).toBeVisible();
  await picture('after the season');
  expect(readyNotices()).toBe(1);
});
