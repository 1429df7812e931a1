import { people } from '../../../local-backend/data/people';
import { enCatalog } from '../../../src/i18n/catalogs/en';
import { button } from '../../support/buttons';
import { SCHEDULE } from '../../support/coachCalendar';
import { LANGUAGES } from '../../support/languages';
import { setHidden } from '../../support/leaving';
import { openSignedIn } from '../../support/signIn';
import { expect, test } from '../../support/test';

const { coachSchedule: texts } = enCatalog;
const AVAILABILITY = '/api/mobile/coach/availability';

for (const [locale, { coachSchedule: words, common }] of Object.entries(LANGUAGES)) {
  test.describe(`in ${locale}`, () => {
    test.use({ locale, viewport: { width: locale === 'zh-CN' ? 390 : 320, height: 844 } });

    test('the schedule has three views, and opens the last one again after a restart', async ({
      page,
      picture,
    }) => {
      const view = (name: string) => page.getByRole('tab', { name, exact: true });
      await openSignedIn(page, people.coach, SCHEDULE);
      await expect(button(page, /Mia Carter/).first()).toBeVisible();
      await picture('three days');
      await button(page, /Mia Carter/)
        .first()
        .click();
      await expect(button(page, words.viewOrder)).toBeVisible();
      await picture('booked');
      await button(page, common.cancel).last().click();

      await view(words.view.week).click();
      await button(page, words.next).click();
      await picture('week');
      await button(page, new RegExp(`0 ${words.available}`))
        .first()
        .click();
      await button(page, words.editSlot).click();
      await picture('editing');
      await page.keyboard.press('Escape');

      await view(words.view.month).click();
      await picture('month');
      await page.reload();
      await expect(view(words.view.month)).toHaveAttribute('aria-selected', 'true');
    });
  });
}

test('a slot that is booked while its sheet is open is not deleted, and shows its booking', async ({
  page,
  backend,
}) => {
  await openSignedIn(page, people.coach, SCHEDULE);
  await expect(button(page, /Mia Carter/).first()).toBeVisible();
  await button(page, texts.next).click();
  await button(page, /Available.*09:00/)
    .first()
    .click();
  await backend.placeOrder({
    learnerId: people.secondLearner.id,
    times: [[4, 'morning']],
    upTo: 'accepted',
  });

  await button(page, texts.deleteAction).click();
  await button(page, texts.deleteAction).last().click();
  await expect(page.getByText(texts.versionChanged)).toBeVisible();
  await expect(page.getByRole('heading', { name: people.secondLearner.name })).toBeVisible();
  await expect(button(page, texts.deleteAction)).toBeHidden();
});

test('a lesson that was booked while the app was left for a moment shows on return', async ({
  page,
  backend,
}) => {
  await openSignedIn(page, people.coach, SCHEDULE);
  await button(page, texts.next).click();
  await expect(button(page, /Available.*09:00/).first()).toBeVisible();
  await setHidden(page, true);
  await backend.placeOrder({ times: [[4, 'morning']] });
  await setHidden(page, false);
  await button(page, /Awaiting coach confirmation/).click();
  await expect(page.getByRole('heading', { name: 'Awaiting coach confirmation' })).toBeVisible();
  await expect(page.getByRole('dialog')).toContainText(people.learner.name);
});

test('loaded months need no further requests, and months that failed to load show an error', async ({
  page,
  backend,
  picture,
}) => {
  await openSignedIn(page, people.coach, SCHEDULE);
  await page.getByRole('tab', { name: texts.view.month }).click();
  await expect.poll(() => backend.calls(AVAILABILITY)).toHaveLength(3);

  await backend.plan({ path: AVAILABILITY, respond: { status: 503, body: {} }, times: 100 });
  for (let month = 0; month < 5; month += 1) await button(page, texts.next).click();
  await expect(page.getByText(texts.loadFailed)).toBeVisible();
  await expect(page.getByText(texts.noSchedule)).toBeHidden();
  await picture('not loaded');

  await backend.reset();
  await button(page, enCatalog.common.retry).click();
  await expect(page.getByText(texts.noSchedule)).toBeVisible();
});
