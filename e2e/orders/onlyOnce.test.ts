import type { Locator, Page } from '@playwright/test';

import type { Order } from '../../local-backend/data/orders';
import { people, type Person } from '../../local-backend/data/people';
import { sampleOrderId, type SampleOrderName } from '../../local-backend/data/sampleOrderIds';
import { chooseTestPayment, paidHeading } from '../support/booking';
import { doubleTap, button, press } from '../support/buttons';
import {
  callOf,
  expectStatus,
  LOST_CONNECTION,
  pathOf,
  pointsOf,
  sentTo,
  sheet,
  stored,
  texts,
  tickAll,
} from '../support/orderPage';
import { openSignedIn } from '../support/signIn';
import { expect, test } from '../support/test';

test.use({ expectedErrors: LOST_CONNECTION });

interface Action {
  name: string;
  who: Person;
  sample: SampleOrderName;
  call: string;
  /** Goes to the button that sends the request, and returns it. */
  reach(page: Page): Promise<Locator>;
  /** Needed where a lost response leaves the order unchanged. */
  tryAgain?(page: Page, control: Locator): Promise<void>;
  shownAfterwards: RegExp;
  doneOnce(order: Order): boolean;
}

const refundedOnce = ({ refunds }: Order) => refunds.length === 1;

const ACTIONS: Action[] = [
  {
    name: 'cancel',
    who: people.learner,
    sample: 'confirmed',
    call: 'cancel',
    async reach(page) {
      await press(page, 'Cancel booking');
      await tickAll(page, 1);
      return button(sheet(page), 'Cancel booking');
    },
    shownAfterwards: /^Refund(ed| processing)$/,
    doneOnce: refundedOnce,
  },
  {
    name: 'accept',
    who: people.coach,
    sample: 'awaitingCoach',
    call: 'coach-approve',
    async reach(page) {
      await press(page, 'Accept order');
      await tickAll(page, 3);
      return button(sheet(page), 'Accept order');
    },
    shownAfterwards: /^Confirmed$/,
    doneOnce: ({ status }) => status === 'coach_confirmed',
  },
  {
    name: 'agree',
    who: people.coach,
    sample: 'disputed',
    call: 'dispute/coach-agree',
    async reach(page) {
      await press(page, 'Agree and refund');
      return button(sheet(page), 'Agree and refund');
    },
    shownAfterwards: /^Refund(ed| processing)$/,
    doneOnce: refundedOnce,
  },
  {
    name: 'pay',
    who: people.learner,
    sample: 'unpaid',
    call: 'card-intent',
    async reach(page) {
      await press(page, /^Pay now/);
      return button(page, 'Pay by card');
    },
    async tryAgain(page, control) {
      await control.click();
      await chooseTestPayment(page);
      await expect(paidHeading(page)).toBeVisible();
    },
    shownAfterwards: /^Awaiting coach confirmation$/,
    doneOnce: ({ charges }) => charges.length === 1,
  },
];

for (const { name, who, sample, call, reach, tryAgain, shownAfterwards, doneOnce } of ACTIONS) {
  test(`${name}: a double tap sends one request, and a lost response repeats nothing`, async ({
    page,
    backend,
  }) => {
    const order = { id: sampleOrderId(sample) };
    await openSignedIn(page, who, pathOf(order));
    const control = await reach(page);
    await backend.plan({ method: 'POST', path: callOf(order, call), lose: 'response' });
    await doubleTap(control);
    const outcome = page.getByRole('heading', { name: shownAfterwards });
    await expect(tryAgain ? page.getByText(texts.errors.generic) : outcome).toBeVisible();
    expect(await sentTo(backend, callOf(order, call))).toBe(1);

    if (tryAgain) {
      await tryAgain(page, control);
      await page.goto(pathOf(order));
    }
    await expect(outcome).toBeVisible();
    await expect(control).toBeHidden();
    expect(doneOnce(await stored(backend, order))).toBe(true);
  });
}

test('review: a double tap sends one request, and a lost response credits points once', async ({
  page,
  backend,
}) => {
  const order = { id: sampleOrderId('completed') };
  await openSignedIn(page, people.learner, `${pathOf(order)}/review`);
  await page.getByRole('radio', { name: '4/5' }).click();
  const before = await pointsOf(page);
  await backend.plan({ method: 'POST', path: callOf(order, 'review'), lose: 'response' });
  await doubleTap(button(page, 'Submit review'));
  await expect(page.getByText(texts.errors.generic)).toBeVisible();
  expect(await sentTo(backend, callOf(order, 'review'))).toBe(1);

  await press(page, 'Submit review');
  await expectStatus(page, 'Review submitted');
  expect(await pointsOf(page)).toBe(before + 50);
  await page.goto(pathOf(order));
  await expect(button(page, 'View or edit review')).toBeVisible();
});
