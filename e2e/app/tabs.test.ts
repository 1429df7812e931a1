import { people } from '../../local-backend/data/people';
import { storedConversation } from '../support/conversations';
import { signIn } from '../support/signIn';
import { expect, test } from '../support/test';

const ID = '11111111-1111-4111-8111-111111111111';

test('a press on the open tab returns to its first page, and the search keeps its page meanwhile', async ({
  page,
  backend,
}) => {
  const tab = (name: string) => page.getByRole('tab', { name }).click();
  const expectPage = (name: string) =>
    expect(page.getByRole('heading', { name, exact: true })).toBeVisible();

  await page.goto(`/messages/${(await storedConversation(backend)).thread.id}`);
  await signIn(page, people.learner);
  await expectPage(people.coach.name);
  await tab('Messages');
  await expect(page).toHaveURL('/app/messages');

  await page.goto(`/orders/${ID}`);
  await expectPage('Order details');
  await tab('Bookings');
  await expect(page).toHaveURL('/app/orders');

  await page.goto(`/coaches/${ID}`);
  await expectPage('Coach profile');
  await tab('Saved');
  await expect(page).toHaveURL('/saved');
  // The covered page must not be reachable by keyboard either.
  await expect(
    page.getByRole('heading', { name: 'Coach profile', includeHidden: true }),
  ).toBeHidden();
  await tab('Search');
  await expectPage('Coach profile');
  await tab('Search');
  await expect(page).toHaveURL('/');
});

const SMALL_WINDOWS = { 'a small phone': [320, 568], 'a low window': [800, 400] } as const;
for (const [window, [width, height]] of Object.entries(SMALL_WINDOWS)) {
  test(`tabs show their whole names on ${window}`, async ({ page, picture }) => {
    await page.setViewportSize({ width, height });
    await page.goto('/orders');
    await signIn(page, people.coach);
    const names = page.getByRole('tablist').last().getByText(/[a-z]/);
    await expect(names).toHaveText(['Workspace', 'Schedule', 'Orders', 'Messages', 'Profile']);
    const cut = (labels: Element[]) =>
      labels.filter((label) => label.scrollWidth > label.clientWidth).length;
    expect(await names.evaluateAll(cut)).toBe(0);
    await picture('tabs');
  });
}
