// What a coach publishes must match what learners can book.
import type { Page } from '@playwright/test';

import { people } from '../../../local-backend/data/people';
import { enCatalog } from '../../../src/i18n/catalogs/en';
import { bookAndPay, freeDays, freeTimes, leaveDetails } from '../../support/booking';
import { button } from '../../support/buttons';
import { dayInJapan, EDITOR, PRICING, publishPrice, SCHEDULE } from '../../support/coachCalendar';
import { cardsOf } from '../../support/coachCards';
import { openSignedIn, signIn } from '../../support/signIn';
import { signInScreen } from '../../support/signInScreen';
import { expect, test } from '../../support/test';

const { coachLaunch: texts, coachSchedule, tabs } = enCatalog;
const { approvedCoach, coachAbroad, secondLearner } = people;

async function openTimeStep(page: Page, coachId: string) {
  await page.goto(`/booking/${coachId}`);
  await leaveDetails(page);
}

test('a learner books a published time at its price, and a new price does not change that order', async ({
  page,
  backend,
  secondPerson,
}) => {
  test.slow();
  // The 10th of a month, so that the wizard opens on the month of the new times.
  const now = new Date(`${dayInJapan(40).slice(0, 8)}10T03:00:00Z`);
  const date = `${now.toISOString().slice(0, 8)}13`;
  await backend.reset('sample', now);
  await page.clock.setSystemTime(now);
  await openSignedIn(page, approvedCoach, PRICING);
  await publishPrice(page, '9000');
  await page.goto(EDITOR);
  await button(page, texts.addAnotherTimeRange).click();
  await button(page, texts.addAnotherTimeRange).click();
  await button(page, 'Open 3 time slots').click();
  await button(page, texts.removeSlotAction).last().click();
  await page.getByRole('dialog').getByRole('button', { name: texts.removeSlotAction }).click();
  await expect(page.getByText(texts.availabilityRemoved)).toBeVisible();

  const search = `/search?q=Furano&dateStart=${date}&dateEnd=${date}`;
  const learner = await secondPerson(secondLearner, { path: search, now });
  const card = cardsOf(learner).filter({ hasText: approvedCoach.name });
  await expect(card).toContainText('US$59.40');
  await learner.goto(`/booking/${approvedCoach.id}`);
  await bookAndPay(learner, {
    async chooseTimes() {
      await freeDays(learner).click();
      await expect(freeTimes(learner)).toHaveText([/09:00/, /13:00/]);
      await freeTimes(learner).first().click();
    },
  });

  await page.goto(PRICING);
  await page.getByRole('textbox').fill('12000');
  await page.getByRole('tab', { name: texts.groupLessonOptional }).click();
  await page.getByRole('switch').click();
  await publishPrice(page);
  await learner.goto(search);
  await expect(card).toContainText('US$79.20');
  await learner.goto(`${search}&riders=2`);
  await expect(card).toContainText('US$29.70');
  await learner.goto(`/booking/${approvedCoach.id}`);
  await expect(learner.getByText(/12,000/).first()).toBeVisible();
  const [order] = await backend.ordersOf(secondLearner);
  expect(order?.price.payable).toBe(27_000);

  await page.goto(SCHEDULE);
  await button(page, coachSchedule.next).click();
  await button(page, /Awaiting coach confirmation/).click();
  await button(page, coachSchedule.viewOrder).click();
  await expect(page.getByText(enCatalog.orders.detail.coachPanelConfirmTitle)).toBeVisible();

  await learner.goto(`/orders/${order?.id}`);
  await button(learner, enCatalog.orders.action.cancelOrder).click();
  await learner.getByRole('checkbox').click();
  await button(learner, enCatalog.orders.cancel.confirm).last().click();
  await expect(learner.getByText(enCatalog.orders.toast.cancelAccepted)).toBeVisible();
  await page.goto(SCHEDULE);
  await button(page, coachSchedule.next).click();
  await expect(button(page, /^Available/)).toHaveCount(2);
});

for (const [timezoneId, change, isProfileRefused] of [
  ['America/Los_Angeles', '2031-03-30', false],
  ['America/Los_Angeles', '2031-10-26', true],
  ['Asia/Tokyo', '2031-03-30', true],
  ['Asia/Tokyo', '2031-10-26', false],
] as const) {
  test.describe(`on a device in ${timezoneId}`, () => {
    test.use({ timezoneId });

    test(`09:00 in Chamonix stays 09:00 around the clock change of ${change}`, async ({
      page,
      backend,
      secondPerson,
    }) => {
      const [, month, day] = change.split('-').map(Number);
      const days = [-1, 0, 1].map((step) => Number(day) + step);
      // In 2031 the calendar has no sample data, and the editor opens on the first of these days.
      const now = new Date(Date.parse(`${change}T12:00:00Z`) - 4 * 86_400_000);
      await backend.moveClock({ to: now.toISOString() });
      await page.clock.setSystemTime(now);
      if (isProfileRefused) {
        const respond = { status: 403, body: {} };
        await backend.plan({ path: '/api/mobile/coach/profile', respond });
      }
      await openSignedIn(page, coachAbroad, EDITOR);
      for (const date of days.slice(1)) {
        await page.getByRole('checkbox', { name: `${month}/${date}/2031` }).click();
      }
      await expect(page.getByText('Europe/Paris')).toBeVisible();
      await button(page, 'Open 3 time slots').click();
      await expect(page.getByRole('heading', { name: /day, / })).toHaveText(
        days.map((date) => new RegExp(` ${date}$`)),
      );
      await expect(page.getByText('09:00–12:00')).toHaveCount(3);

      await page.goto(SCHEDULE);
      await button(page, coachSchedule.next).click();
      await expect(button(page, /09:00–12:00/)).toHaveCount(3);

      const learner = await secondPerson(secondLearner, { timezoneId, now });
      await openTimeStep(learner, coachAbroad.id);
      await expect(freeDays(learner)).toHaveText(days.map((date) => new RegExp(`${date}`)));
      for (const free of await freeDays(learner).all()) {
        await free.click();
        await expect(freeTimes(learner)).toHaveText([/09:00.*12:00/]);
      }
    });
  });
}

test('another coach on the same device does not see the lessons of the first one', async ({
  page,
}) => {
  const lessons = button(page, new RegExp(people.learner.name));
  const openTab = (name: string) => page.getByRole('tab', { name }).click();
  await openSignedIn(page, people.coach, SCHEDULE);
  await expect(lessons.first()).toBeVisible();
  await signInScreen(page).signOut();
  await openTab(tabs.bookings);
  await signIn(page, people.secondCoach);
  await openTab(tabs.schedule);
  await expect(page.getByText('06:00')).toBeVisible();
  await expect(lessons).toHaveCount(0);
});
