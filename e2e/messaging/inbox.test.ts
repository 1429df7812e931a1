import { people } from '../../local-backend/data/people';
import { FAILURE, screenOf, THREADS } from '../support/conversations';
import { LANGUAGES } from '../support/languages';
import { openSignedIn } from '../support/signIn';
import { expect, test } from '../support/test';

const { coach, coachAbroad, learner, secondCoach } = people;

test('search, each filter and the second page show the right conversations', async ({
  page,
  backend,
  picture,
}) => {
  const { button, row } = screenOf(page);
  const rows = page.getByTestId('conversation');
  const shows = (...names: string[]) =>
    expect(rows).toHaveText(names.map((name) => new RegExp(`^${name}`)));
  let filter = 'All';
  const choose = async (name: string) => {
    await button(filter).click();
    await page.getByRole('radio', { name }).click();
    filter = name;
  };
  await openSignedIn(page, learner, '/app/messages');

  await choose('Unread');
  await shows(secondCoach.name, coachAbroad.name);
  await choose('Bookings');
  await shows(coach.name, coachAbroad.name);
  await choose('Support');
  await shows('Tarnova Support');
  await choose('Needs reply');
  await expect(row(secondCoach.name)).toBeVisible();
  await expect(rows.filter({ hasNotText: 'Needs reply' })).toHaveCount(0);
  await choose('Consultations');
  await expect(row(coach.name)).toBeVisible();
  await expect(row(coachAbroad.name).or(row('Tarnova Support'))).toHaveCount(0);

  await choose('All');
  const search = page.getByRole('textbox', { name: 'Search conversations' });
  await search.fill(' claire\u3000 FONT ');
  await search.press('Enter');
  await shows(coachAbroad.name);
  await search.fill('nobody');
  await search.press('Enter');
  await expect(page.getByText('No matching conversations')).toBeVisible();
  await picture('nothing found');
  await button('Clear search').click();

  // After a failed refresh, the list shows an error and still loads further pages.
  await expect(row(coach.name)).toBeVisible();
  await backend.plan({ path: THREADS, respond: { ...FAILURE, status: 400 } });
  await button('Refresh').click();
  await expect(button('Could not refresh. Tap to retry.')).toBeVisible();
  await picture('refresh failed');
  const seen = new Set<string>();
  await expect(async () => {
    await rows.last().scrollIntoViewIfNeeded();
    for (const text of await rows.allTextContents()) seen.add(text);
    expect(seen.size).toBeGreaterThan(27);
  }).toPass({ intervals: [50] });
  const pages = (await backend.calls(THREADS)).filter(({ query }) => query.includes('cursor'));
  expect(pages).toHaveLength(1);
});

for (const [locale, catalog] of Object.entries(LANGUAGES)) {
  test.describe(locale, () => {
    test.use({ locale, viewport: { width: 320, height: 640 } });

    test('the inbox and a conversation fit a small phone', async ({ page, picture }) => {
      const { button, row } = screenOf(page, catalog);
      await openSignedIn(page, coach, '/app/messages');
      await expect(row(learner.name)).toContainText(catalog.messages.needsReply);
      await picture('inbox');
      await row(learner.name).click();
      await page.getByRole('button', { name: /^TN/ }).last().click();
      await expect(page.getByText(catalog.messages.transactionSafety.coach)).toBeVisible();
      await expect(button(catalog.messages.send)).toBeInViewport();
      await picture('conversation');
    });
  });
}
