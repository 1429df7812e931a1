import { expect, type Page } from '@playwright/test';

import { people, type Person } from '../../local-backend/data/people';
import { enCatalog } from '../../src/i18n/catalogs/en';
import { button } from './buttons';
import { openSignedIn } from './signIn';

type Texts = typeof enCatalog;

/** Signs in and opens the wizard, by default for the sample learner and the sample coach. */
export async function openWizard(
  page: Page,
  { learner = people.learner as Person, coachId = people.coach.id as string } = {},
): Promise<void> {
  await openSignedIn(page, learner, `/booking/${coachId}`);
}

/** The buttons of the days that have free times. */
export const freeDays = (page: Page, { booking }: Texts = enCatalog) => {
  const levels = [
    booking.inventoryTight,
    booking.availableSlotsCount,
    booking.inventoryRecommended,
  ];
  const marks = levels.map((level) => level.replace('{count}', '\\d+'));
  return page.getByRole('button', { name: new RegExp(`, (${marks.join('|')})$`) });
};

export const freeTimes = (page: Page, { booking }: Texts = enCatalog) =>
  page.getByRole('group', { name: booking.availableSlots }).getByRole('checkbox');

/** Moves the calendar forward. Two months ahead, no sample order occupies any time. */
export async function turnMonths(page: Page, months: number, texts: Texts = enCatalog) {
  const rail = page.getByRole('group', { name: texts.booking.date, exact: true });
  for (let turned = 0; turned < months; turned += 1) await rail.getByRole('button').nth(1).click();
}

/** On the time step, toggles the first time of the n-th free day of the visible month. */
export async function chooseTime(page: Page, nthDay = 0, texts: Texts = enCatalog) {
  await freeDays(page, texts).nth(nthDay).click();
  await freeTimes(page, texts).first().click();
}

/** Presses the wizard's own back button; the header's button has the same name. */
export const stepBack = (page: Page) => button(page, enCatalog.booking.back).last().click();

/** On the first step, chooses one of the coach's resorts; by default the first one. */
export async function chooseResort(page: Page, { booking }: Texts = enCatalog, name?: string) {
  await button(page, booking.chooseResortTitle).click();
  const resorts = page.getByRole('dialog').getByRole('radio', name ? { name } : {});
  await resorts.first().click();
}

/** Leaves the first step. Chooses the first resort and board if they are still open. */
export async function leaveDetails(page: Page, texts: Texts = enCatalog): Promise<void> {
  const { booking } = texts;
  await expect(page.getByRole('heading', { name: booking.detailsTitle })).toBeVisible();
  if (await button(page, booking.chooseResortTitle).isVisible()) await chooseResort(page, texts);
  const boards = page.getByRole('radiogroup', { name: booking.sportType }).getByRole('radio');
  if ((await boards.and(page.getByRole('radio', { checked: true })).count()) === 0) {
    await boards.first().click();
  }
  await button(page, booking.next).click();
}

/** Goes from the contact step through the review sheet to the last step. */
export async function agreeAndContinue(page: Page, { booking }: Texts = enCatalog) {
  await button(page, booking.reviewAndContinue).click();
  const agreements = page.getByRole('dialog').getByRole('checkbox');
  await expect(agreements).toHaveCount(3);
  for (const agreement of await agreements.all()) await agreement.check();
  await button(page, booking.continueToPayment).click();
  await expect(page.getByRole('dialog')).toBeHidden();
}

export interface BookingRequest {
  /** Selects times on the time step. By default, it is one time two months ahead. */
  chooseTimes?: () => Promise<void>;
  channel?: 'credit_card' | 'alipay';
  texts?: Texts;
}

/** Goes from the wizard's first step to the last, where "Confirm and pay" is enabled. */
export async function fillWizard(page: Page, request: BookingRequest = {}): Promise<void> {
  const { channel = 'credit_card', texts = enCatalog } = request;
  await leaveDetails(page, texts);
  if (request.chooseTimes) {
    await request.chooseTimes();
  } else {
    await turnMonths(page, 2, texts);
    await chooseTime(page, 0, texts);
  }
  await button(page, texts.booking.next).click();
  await agreeAndContinue(page, texts);
  await page.getByRole('radio', { name: texts.booking.payment[channel] }).click();
  await expect(button(page, texts.booking.confirmAndPay)).toBeEnabled();
}

/** The test dialog that replaces the card sheet and Alipay in a browser. */
export const testSheet = (page: Page) => page.getByRole('dialog', { name: /^Test .* payment$/ });

export async function chooseTestPayment(page: Page, choice: 'pay' | 'decline' | 'cancel' = 'pay') {
  await testSheet(page).locator(`button[value=${choice}]`).click();
}

export const paidHeading = (page: Page, { navigation }: Texts = enCatalog) =>
  page.getByRole('heading', { name: navigation.paymentReturn.paidTitle });

/** Completes the wizard, pays, and waits for the result that reads "Paid". */
export async function bookAndPay(page: Page, request: BookingRequest = {}): Promise<void> {
  const { texts = enCatalog } = request;
  await fillWizard(page, request);
  await button(page, texts.booking.confirmAndPay).click();
  await chooseTestPayment(page);
  await expect(paidHeading(page, texts)).toBeVisible();
}
