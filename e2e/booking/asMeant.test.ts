import type { Page } from '@playwright/test';

import { coachId } from '../../local-backend/data/coaches/coach';
import { people } from '../../local-backend/data/people';
import { RESORTS, resortName } from '../../local-backend/data/resorts';
import { destinationName } from '../../src/discovery/common/destinationNames';
import type { enCatalog } from '../../src/i18n/catalogs/en';
import { fill } from '../../src/i18n/fill';
import {
  agreeAndContinue,
  chooseResort,
  chooseTestPayment,
  chooseTime,
  paidHeading,
  turnMonths,
} from '../support/booking';
import { button, goBack, press } from '../support/buttons';
import { cardsOf, nameOf, readCards } from '../support/coachCards';
import { LANGUAGES } from '../support/languages';
import { signIn } from '../support/signIn';
import { expect, test } from '../support/test';
import { theOnePaidOrder } from './newOrders';

/** Continues from the wizard's first step to the paid order. */
async function chooseTimeAndPay(page: Page, texts: typeof enCatalog) {
  const { booking } = texts;
  await press(page, booking.next);
  await turnMonths(page, 2, texts);
  await chooseTime(page, 0, texts);
  await press(page, booking.next);
  await agreeAndContinue(page, texts);
  await press(page, booking.confirmAndPay);
  await chooseTestPayment(page);
  await expect(paidHeading(page, texts)).toBeVisible();
}

for (const [locale, texts] of Object.entries(LANGUAGES)) {
  const { booking, search } = texts;
  const language = locale === 'en-US' ? 'en' : (locale as 'zh-CN' | 'zh-TW');

  test.describe(`in ${locale}`, () => {
    test.use({ locale });
    test.slow();

    test('a family that looks for Niseko and two children books just that', async ({
      page,
      backend,
      picture,
    }) => {
      await page.goto('/');
      await press(page, new RegExp(`^${search.quickRidersTitle}`));
      await page.getByRole('radio', { name: `2 ${search.ridersShort}`, exact: true }).click();
      await press(page, new RegExp(destinationName('Niseko', language)));
      // This coach names another resort first.
      const coach = cardsOf(page, texts).filter({ hasText: '林冠廷' });
      await expect(coach).toBeVisible();
      await picture('coaches');
      await coach.click();
      await press(page, search.detailBookLesson);
      await signIn(page, people.learner, texts);
      await expect(button(page, new RegExp(resortName(RESORTS.niseko, language)))).toBeVisible();
      await press(page, `${booking.childRiders} +`);
      await press(page, `${booking.childRiders} +`);
      const riders = fill(booking.riderComposition, { adults: 0, children: 2 });
      await expect(page.getByText(riders)).toBeVisible();
      await picture('lesson');
      await chooseTimeAndPay(page, texts);

      expect(await theOnePaidOrder(backend)).toMatchObject({
        resort: RESORTS.niseko,
        adults: 0,
        children: 2,
        price: { payable: 4_200 * 2 * 3 },
      });
    });

    test('a skier who opens a coach by a link is asked for the board and the resort', async ({
      page,
      backend,
      picture,
    }) => {
      await page.goto(`/coaches/${coachId(12)}`);
      await press(page, search.detailBookLesson);
      await signIn(page, people.learner, texts);
      await expect(page.getByRole('radio', { name: booking.ski })).toBeInViewport({ ratio: 1 });
      await expect(page.getByRole('radio', { checked: true })).toHaveCount(0);
      await expect(button(page, booking.next)).toBeDisabled();
      await picture('open choices');
      await chooseResort(page, texts, resortName(RESORTS.happo, language));
      await page.getByRole('radio', { name: booking.ski }).click();
      await picture('lesson');
      await chooseTimeAndPay(page, texts);

      expect(await theOnePaidOrder(backend)).toMatchObject({
        resort: RESORTS.happo,
        sport: 'double_board',
        adults: 1,
        children: 0,
      });
    });
  });
}

test('a guest who signs in to book finds the same coaches again on the way back', async ({
  page,
}) => {
  const coach = cardsOf(page).filter({ hasText: 'Sofia Marchetti' });
  const names = async () => (await readCards(page)).map(nameOf);
  await page.goto('/search?q=Hakuba');
  await expect(coach).toBeVisible();
  const found = await names();
  await coach.click();
  await press(page, 'Book lesson');
  await signIn(page, people.learner);
  await expect(button(page, 'Next')).toBeVisible();
  await goBack(page);
  await expect(button(page, 'Book lesson')).toBeVisible();
  await goBack(page);
  await expect(coach).toBeVisible();
  expect(await names()).toEqual(found);
});
