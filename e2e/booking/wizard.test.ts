/*
 * Takes whole bookings through the wizard, from lesson and times to contact and payment, and
 * compares the resulting order with what was entered. The first test checks the details of each
 * step in English; the two Chinese ones repeat the path with a group, a small screen, another
 * currency and Alipay. They pass their catalog to the shared helpers, which otherwise look for
 * English texts. The last two tests cover what surrounds a booking: the saved draft and messages
 * to the coach.
 */
import type { Page } from '@playwright/test';

import { people } from '../../local-backend/data/people';
import { enCatalog } from '../../src/i18n/catalogs/en';
import { zhCnCatalog } from '../../src/i18n/catalogs/zh-CN';
import { zhTwCatalog } from '../../src/i18n/catalogs/zh-TW';
import {
  agreeAndContinue,
  chooseResort,
  chooseTestPayment,
  bookAndPay,
  chooseTime,
  freeDays,
  freeTimes,
  leaveDetails,
  openWizard,
  paidHeading,
  stepBack,
  testSheet,
  turnMonths,
} from '../support/booking';
import { button } from '../support/buttons';
import { cardsOf } from '../support/coachCards';
import { openSignedIn, signIn } from '../support/signIn';
import { expect, test } from '../support/test';
import { theOnePaidOrder } from './newOrders';

const tab = (page: Page, name: string) => page.getByRole('tab', { name });

/**
 * The ending is English, so this finds nothing in the other languages.
 */
const emptyDays = (page: Page) => page.getByRole('button', { name: /, No slots$/ });

test('a guest signs in, books two days with points and pays by card', async ({
  page,
  backend,
  picture,
}) => {
  // Triples the timeout, as this test visits every step and takes many pictures.
  test.slow();
  await page.goto(`/coaches/${people.coach.id}`);
  await button(page, 'Book lesson').click();
  await signIn(page, people.learner);
  await expect(page.getByRole('heading', { name: 'Confirm lesson details' })).toBeVisible();
  // A lesson starts with one adult, the minimum, so there is nobody to remove.
  await expect(button(page, 'Adult riders -')).toBeDisabled();
  await picture('lesson');
  await expect(button(page, 'Next')).toBeDisabled();
  await button(page, 'Choose resort').click();
  await picture('resorts');
  await page
    .getByRole('dialog')
    .getByRole('radio', { name: /Niseko/ })
    .click();

  await button(page, 'Next').click();
  // A day without times can be opened, but it selects nothing and so does not unlock the next
  // step.
  await emptyDays(page).last().click();
  await expect(page.getByText('No times available on this day')).toBeVisible();
  await expect(button(page, 'Next')).toBeDisabled();
  await picture('empty day');
  await turnMonths(page, 2);
  await chooseTime(page, 0);
  await chooseTime(page, 1);
  await chooseTime(page, 2);
  await button(page, /3 selected · 9h/).click();
  await picture('selected times');
  // Three lessons of 09:00-12:00 make 9h. Without the last one, 6h remain, the same number that
  // the order has to show at the end.
  await button(page, 'Remove time 09:00-12:00').last().click();
  await button(page, 'Done').click();
  await freeDays(page).first().click();
  await expect(page.getByText('6h · 1 rider', { exact: true })).toBeVisible();
  await picture('times');

  await button(page, 'Next').click();
  // An unfinished address must block the review and be named in the hint.
  await page.getByRole('textbox', { name: 'Email' }).fill('mia@');
  await expect(page.getByText('Complete before continuing · Email')).toBeVisible();
  await expect(button(page, 'Review booking')).toBeDisabled();
  await button(page, /What the coach should know/).click();
  await page.getByRole('checkbox', { name: 'Practice carving' }).click();
  await picture('contact');
  await page.getByRole('textbox', { name: 'Email' }).fill('mia@example.com');
  // Just the calling code changes and the number stays, so the order's phone begins with +41
  // followed by the learner's own digits.
  await button(page, 'Choose country code +81').click();
  await picture('country codes');
  await page.getByRole('textbox', { name: 'Search country or calling code' }).fill('switz');
  await page.getByRole('radio', { name: 'Switzerland +41' }).click();

  await button(page, 'Review booking').click();
  await expect(button(page, 'Confirm and continue to payment')).toBeDisabled();
  await picture('review');
  await page.getByRole('link', { name: 'Read risk disclaimer' }).click();
  // Makes sure that the disclaimer has replaced the wizard, so that going back really tests
  // whether the wizard kept its state.
  await expect(page.getByRole('progressbar', { name: 'Step 3/4' })).toBeHidden();
  await page.getByRole('button', { name: /back/i }).click();
  await agreeAndContinue(page);
  // Focus has to move to the new step, so that users of a keyboard or screen reader do not stay on
  // a button that is gone.
  await expect(page.getByRole('main').locator(':focus')).toContainText('Points deduction');

  const slider = page.getByRole('slider', { name: 'Points deduction' });
  const balance = Number(await slider.getAttribute('aria-valuemax'));
  await slider.click();
  // A click lands in the middle, at half the balance, and the slider moves in tens. With a balance
  // of 250, 250 / 20 is 12.5, rounded to 13, which gives 130.
  await expect(slider).toHaveAttribute('aria-valuenow', `${Math.round(balance / 20) * 10}`);
  await slider.press('Home');
  // Home sets the slider to 0, and three steps of 10 make 30 points, which take ¥30 off.
  for (let presses = 0; presses < 3; presses += 1) await slider.press('ArrowRight');
  await expect(page.getByText('-¥30')).toBeVisible();
  await expect(button(page, 'Confirm and pay')).toBeEnabled();
  await picture('payment');
  await button(page, 'Confirm and pay').click();
  await expect(testSheet(page).getByRole('button', { name: /^Pay by card · ¥/ })).toBeVisible();
  await picture('card sheet');
  await chooseTestPayment(page);
  await expect(paidHeading(page)).toBeVisible();
  await picture('paid');

  const order = await theOnePaidOrder(backend);
  expect(order).toMatchObject({
    price: { hours: 6, points: 30 },
    contact: { phone: '+419000000001', email: 'mia@example.com', note: 'Practice carving' },
  });
  await tab(page, 'Search').click();
  await expect(page.getByRole('heading', { name: /Where would you like/ })).toBeVisible();

  // The draft is deleted, and the booked times and spent points are no longer available.
  await page.goto(`/booking/${people.coach.id}`);
  await leaveDetails(page);
  // Checked after the first step has been left, when the wizard has surely loaded and a notice
  // would have had its chance to appear.
  await expect(page.getByText('Your booking draft was restored')).toBeHidden();
  await turnMonths(page, 2);
  // The third day was removed from the first booking, so its time is still free.
  await chooseTime(page, 2);
  await button(page, 'Next').click();
  await agreeAndContinue(page);
  // The first booking spent 30 points, so the balance must be lower by exactly that.
  await expect(page.getByText(new RegExp(`^${balance - 30} in account`))).toBeVisible();
  await stepBack(page);
  // The header's button goes one step back, too.
  await button(page, 'Back').first().click();
  await freeDays(page).first().click();
  // The day still has free times, but not the booked one.
  await expect(freeTimes(page)).not.toContainText(['09:00']);
});

test.describe('in Simplified Chinese, on a small phone', () => {
  test.use({ locale: 'zh-CN', viewport: { width: 320, height: 640 } });

  test('a family books from the saved tab and pays by Alipay', async ({
    page,
    backend,
    picture,
  }) => {
    const texts = zhCnCatalog;
    const { booking, search, tabs } = texts;
    await openSignedIn(page, people.learner);
    await tab(page, tabs.saved).click();
    await cardsOf(page, texts).last().click();
    await button(page, search.detailBookLesson).click();
    await chooseResort(page, texts);
    // One adult and one child turn the lesson into a group lesson without a choice of its own; the
    // order must say the same.
    await button(page, `${booking.childRiders} +`).click();
    await expect(page.getByText(booking.groupLesson, { exact: true })).toBeVisible();
    await picture('group');
    await leaveDetails(page, texts);
    await turnMonths(page, 2, texts);
    await chooseTime(page, 0, texts);
    await picture('times');
    await button(page, booking.next).click();
    await picture('contact');
    await agreeAndContinue(page, texts);
    await page.getByRole('radio', { name: booking.payment.alipay }).click();
    await expect(button(page, booking.confirmAndPay)).toBeEnabled();
    await picture('payment');
    await button(page, booking.confirmAndPay).click();
    await chooseTestPayment(page);
    await expect(paidHeading(page, texts)).toBeVisible();
    await picture('paid');

    const order = await theOnePaidOrder(backend);
    expect(order).toMatchObject({ lessonType: 'group', adults: 1, children: 1 });
    expect(order.charges[0]?.channel).toBe('alipay');
    // After the payment, the tab has to return to its list instead of staying on the finished
    // booking.
    await tab(page, tabs.saved).click();
    await expect(cardsOf(page, texts).first()).toBeVisible();
  });
});

test.describe('in Traditional Chinese', () => {
  test.use({ locale: 'zh-TW' });

  test('a lesson in France is shown in its local time and paid in euros', async ({
    page,
    backend,
    picture,
  }) => {
    const texts = zhTwCatalog;
    const { booking } = texts;
    await openWizard(page, { learner: people.secondLearner, coachId: people.coachAbroad.id });
    await expect(page.getByText('Europe/Paris · EUR')).toBeVisible();
    // The array has one entry, so there must be exactly one radio button: this coach offers skiing
    // and nothing else.
    await expect(page.getByRole('radio')).toHaveText([new RegExp(booking.ski)]);
    await picture('lesson');
    await button(page, booking.next).click();
    await turnMonths(page, 2, texts);
    await chooseTime(page, 0, texts);
    await expect(freeTimes(page, texts).first()).toContainText('09:00-12:00');
    // The order below holds 285 for this text, so prices are kept in euros and not in cents.
    await expect(page.getByText('€285.00')).toBeVisible();
    await picture('times');
    await button(page, booking.next).click();
    await button(page, booking.reviewAndContinue).click();
    await picture('review');
    // Closing the review agrees to nothing, so the agreement still has to be given afterwards.
    await button(page, booking.dismiss).first().click();
    await agreeAndContinue(page, texts);
    await button(page, booking.confirmAndPay).click();
    await chooseTestPayment(page);
    await expect(paidHeading(page, texts)).toBeVisible();
    await picture('paid');

    expect(await theOnePaidOrder(backend, people.secondLearner)).toMatchObject({
      price: { payable: 285, currency: 'EUR' },
      contact: { phone: '+886900000002' },
    });
  });
});

test('a draft is restored after a reload, but its contact only for the same user', async ({
  page,
  picture,
}) => {
  const { booking } = enCatalog;
  const name = page.getByRole('textbox', { name: booking.contactName });
  // The draft does not keep the times, so they are chosen again after each opening.
  const toContact = async () => {
    await chooseTime(page);
    await button(page, 'Next').click();
  };
  await openWizard(page);
  await button(page, 'Adult riders +').click();
  await leaveDetails(page);
  await turnMonths(page, 2);
  await toContact();
  await name.fill('The Carters');
  // The reload must wait until the name has been saved, or the draft would come back without it.
  await page.waitForFunction(() => JSON.stringify(localStorage).includes('The Carters'));

  await page.reload();
  await expect(page.getByText(booking.draftRestoredTitle)).toBeVisible();
  await picture('restored');
  await toContact();
  await expect(page.getByText('3h · 2 riders')).toBeVisible();
  await expect(name).toHaveValue('The Carters');

  // The same browser still holds the first learner's draft. The other user has to see their own
  // name, not the one typed before.
  await openWizard(page, { learner: people.admin });
  await toContact();
  await expect(name).toHaveValue(people.admin.name);
});

test('the learner can message the coach from an empty day and after paying', async ({
  page,
  backend,
}) => {
  const composer = page.getByRole('textbox', { name: enCatalog.messages.composerPlaceholder });
  await openWizard(page);
  await leaveDetails(page);
  await emptyDays(page).last().click();
  // One planned failure is used up by the first press, so the second press reaches the real
  // backend.
  await backend.plan({
    path: '/api/mobile/messages/threads/consultation',
    respond: { status: 500, body: {} },
  });
  await button(page, 'Message').click();
  await expect(page.getByRole('alert')).toContainText('Could not open');
  await button(page, 'Message').click();
  await expect(composer).toBeVisible();

  await tab(page, 'Search').click();
  // The wizard was left on the time step, but bookAndPay begins with the lesson details.
  await stepBack(page);
  await bookAndPay(page);
  await button(page, 'Contact coach').click();
  await expect(composer).toBeVisible();
  // The conversation must belong to the order just paid, unlike the general one opened before
  // booking.
  expect(await backend.lastBody('POST', '/api/mobile/messages/threads/order')).toMatchObject({
    orderId: (await theOnePaidOrder(backend)).id,
  });
});
