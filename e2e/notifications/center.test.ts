import type { Page } from '@playwright/test';

import { people } from '../../local-backend/data/people';
import { sampleOrderId } from '../../local-backend/data/sampleOrderIds';
import { buttonWith, goBack } from '../support/buttons';
import { LANGUAGES } from '../support/languages';
import { openSignedIn, signIn } from '../support/signIn';
import { expect, test } from '../support/test';
import { ACCOUNT_API, bell, CENTER } from './controls';

const PAGES = `${ACCOUNT_API}/notifications`;
const REFUSED = { status: 400, body: { ok: false, error: 'REFUSED' } };
const order = { order_id: sampleOrderId('completed') };

async function scrollTo(page: Page, name: string | RegExp): Promise<void> {
  await page.mouse.move(200, 500);
  await expect(async () => {
    await page.mouse.wheel(0, 1_500);
    await expect(buttonWith(page, name)).toBeInViewport({ timeout: 300 });
  }).toPass();
}

test('the bell opens all notifications, and loses its dot when they are read', async ({
  page,
  backend,
}) => {
  await backend.reset('empty');
  const titles = Array.from({ length: 45 }, (_, number) => `Update ${number + 1}`);
  for (const title of titles) {
    await backend.notify(people.learner, { scenario: 'news', title });
    await backend.moveClock({ aheadMs: 1_000 });
  }
  await openSignedIn(page, people.learner);
  await bell(page, { withDot: true }).click();
  await scrollTo(page, /^Update 1 /);
  await expect(page.getByText(/^Update \d+$/)).toHaveText(titles.reverse());
  expect(await backend.calls(PAGES)).toHaveLength(3);

  await buttonWith(page, 'Mark all as read').click();
  await expect(page.getByTestId('unread-dot')).toHaveCount(0);
  await goBack(page);
  await expect(bell(page, { withDot: false })).toBeVisible();
});

test('the notifications open although their count could not be loaded', async ({
  page,
  backend,
}) => {
  const path = `${ACCOUNT_API}/notification-badge`;
  await backend.plan({ path, times: 100, respond: { status: 503, body: {} } });
  await openSignedIn(page, people.learner);
  await expect.poll(() => backend.calls(path)).toHaveLength(2);
  await bell(page, { withDot: false }).click();
  await expect(buttonWith(page, 'Mark all as read')).toBeVisible();
});

const DESTINATIONS = [
  {
    person: people.learner,
    items: [
      ['points.ledger_change', {}, '/app/account/points'],
      ['order.coach_confirmed_student', order, `/orders/${order.order_id}`],
      ['review.pending_reminder_student', order, `${order.order_id}/review`],
      ['order.coach_confirmed_student', { order_id: 'none' }, '/app/orders'],
      ['later.version', { kind: 'message' }, '/app/messages'],
      ['coach.payout_credited', {}, '/app/account/notifications/detail'],
    ],
  },
  {
    person: people.coach,
    items: [
      ['coach.onboarding_approved', {}, '/coach/onboarding'],
      ['order.auto_completed_coach', order, '/app/coach/wallet'],
      ['order.cancelled_coach', {}, '/account/coach/orders'],
      ['auth.registration_complete', {}, '/account$'],
    ],
  },
] as const;

for (const { person, items } of DESTINATIONS) {
  test(`each kind of notification opens its page for ${person.note}, with a way back`, async ({
    page,
    backend,
  }) => {
    await openSignedIn(page, person);
    for (const [place, [scenario, payload, path]] of items.entries()) {
      const title = `Item ${place}.`;
      await backend.notify(person, { scenario, title, payload });
      await page.getByRole('tab', { name: 'Profile' }).click();
      await buttonWith(page, /^Notifications(,|$)/).click();
      await buttonWith(page, title).click();
      await expect(page).toHaveURL(new RegExp(path));
      // The first page of a tab shows the bell, and any other page a back button.
      await expect(buttonWith(page, /^(Back|Notifications(,.*)?)$/)).toBeVisible();
    }
    await page.getByRole('tab', { name: 'Profile' }).click();
    await buttonWith(page, /^Notifications(,|$)/).click();
    const opened = buttonWith(page, /Item \d\./);
    await expect(opened.first()).toBeVisible();
    await expect(opened.getByTestId('unread-dot')).toHaveCount(0);
  });
}

test('the notifications of an order are read once the order has been opened', async ({
  page,
  backend,
}) => {
  const [opened, other] = [
    await backend.placeOrder(),
    await backend.placeOrder({ times: [[13, 'afternoon']] }),
  ];
  await openSignedIn(page, people.coach, `/orders/${opened.id}`);
  await expect(buttonWith(page, 'Accept order')).toBeVisible();
  await page.getByRole('tab', { name: 'Profile' }).click();
  await bell(page, { withDot: true }).click();
  const dotOf = ({ number }: { number: string }) =>
    buttonWith(page, number).getByTestId('unread-dot');
  await expect(dotOf(other)).toBeVisible();
  await expect(buttonWith(page, opened.number)).toBeVisible();
  await expect(dotOf(opened)).toBeHidden();
});

test('a failed first page, a failed next page and a failed read mark can each be retried', async ({
  page,
  backend,
  picture,
}) => {
  await backend.plan({ path: PAGES, respond: REFUSED });
  await page.goto(CENTER);
  await signIn(page, people.learner);
  await expect(buttonWith(page, 'Try again')).toBeVisible();
  await picture('first page');
  await buttonWith(page, 'Try again').click();

  await backend.plan({ path: PAGES, method: 'PATCH', times: 2, respond: REFUSED });
  await buttonWith(page, 'Mark all as read').click();
  await expect(page.getByRole('alert')).toBeVisible();
  await picture('read mark');
  await buttonWith(page, /^Some of your points/).click();
  await expect(page).toHaveURL(/points/);
  await goBack(page);
  await expect(buttonWith(page, /^Some of your points/).getByTestId('unread-dot')).toBeVisible();
  await expect.poll(() => backend.calls(PAGES)).toHaveLength(5);

  // Every further scroll repeats the request, so all of them must fail.
  await page.route(/beforeId/, (route) => route.fulfill({ status: 400, json: REFUSED.body }));
  await scrollTo(page, 'Try again');
  await picture('next page');
  await page.unrouteAll();
  await buttonWith(page, 'Try again').click();
  await scrollTo(page, /^Welcome to Tarnova/);
});

for (const [locale, { navigation }] of Object.entries(LANGUAGES)) {
  const person = { 'zh-CN': people.secondCoach, 'zh-TW': people.secondLearner }[locale];
  test.describe(`in ${locale}`, () => {
    test.use({ locale, viewport: { width: 320, height: 720 } });

    test('the center fits a narrow phone', async ({ page, backend, picture }) => {
      if (person) {
        await openSignedIn(page, person, CENTER);
        await expect(page.getByText(navigation.notifications.emptyTitle)).toBeVisible();
        await picture('empty');
        await backend.notify(person, { scenario: 'news', title: '', payload: order });
        const title = navigation.settings.essentialCategoriesTitle;
        const body = navigation.settings.notificationsVendorFootnote;
        await backend.notify(person, {
          scenario: 'coach.payout_failed',
          title,
          body,
          payload: order,
        });
        await backend.notify(person, { scenario: 'news', title: '' });
        await buttonWith(page, /^(刷新|重新整理)$/).click();
        await expect(buttonWith(page, navigation.notifications.fallbackTitle)).toBeVisible();
      } else {
        await openSignedIn(page, people.learner, CENTER);
      }
      await expect(
        buttonWith(page, navigation.notifications.priorityCritical).first(),
      ).toBeVisible();
      await picture('list');
    });
  });
}

test.describe('in a Chinese app that opens with the center', () => {
  test.use({ locale: 'zh-TW' });

  test('the notifications are in its language, too', async ({ page }) => {
    await openSignedIn(page, people.learner, CENTER);
    await expect(page.getByText('付款成功').first()).toBeVisible();
  });
});
