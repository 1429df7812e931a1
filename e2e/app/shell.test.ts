import { people } from '../../local-backend/data/people';
import { cardsOf } from '../support/coachCards';
import { LANGUAGES } from '../support/languages';
import { openSignedIn } from '../support/signIn';
import { expect, test } from '../support/test';

test('two people use the app at once, each in their own language and time', async ({
  page,
  secondPerson,
  picture,
}) => {
  await openSignedIn(page, people.learner, '/saved');
  const coach = await secondPerson(people.secondCoach, {
    locale: 'zh-CN',
    timezoneId: 'Asia/Shanghai',
  });
  await expect(page.getByRole('tab', { name: 'Saved', selected: true })).toBeVisible();
  const { workspace } = LANGUAGES['zh-CN'].tabs;
  await expect(coach.getByRole('tab', { name: workspace, selected: true })).toBeVisible();
  await picture('coach', coach);
});

test('English text uses the font of Android phones', async ({ page, context }) => {
  test.skip(process.platform !== 'linux', 'Other systems put a font of their own first.');
  await page.goto('/search');
  await expect(cardsOf(page).first()).toBeVisible();
  const browser = await context.newCDPSession(page);
  await browser.send('DOM.enable');
  await browser.send('CSS.enable');
  const { root } = await browser.send('DOM.getDocument');
  const { nodeIds } = await browser.send('DOM.querySelectorAll', {
    nodeId: root.nodeId,
    selector: 'h1, [role="tab"] [dir]:not([aria-hidden])',
  });
  const used = await Promise.all(
    nodeIds.map((nodeId) => browser.send('CSS.getPlatformFontsForNode', { nodeId })),
  );
  const families = used.flatMap(({ fonts }) => fonts.map(({ familyName }) => familyName));
  expect(families.length).toBeGreaterThan(0);
  expect(families.filter((family) => !family.startsWith('Roboto'))).toEqual([]);
});

test('the focus moves to each new page, within the main landmark', async ({ page }) => {
  const focused = page.getByRole('main').locator(':focus');
  await page.goto('/search');
  await cardsOf(page).first().press('Enter');
  await expect(focused).toContainText('Book lesson');
  await page.getByRole('button', { name: 'Back', exact: true }).press('Enter');
  await expect(focused).toContainText('Details');
});

test('a toast that replaces a fading one becomes fully visible', async ({ page }) => {
  await page.emulateMedia({ reducedMotion: 'no-preference' });
  await page.goto('/gallery');
  await page
    .getByRole('button', { name: 'error', exact: true })
    .evaluate(async (button: HTMLElement) => {
      button.click();
      await new Promise(requestAnimationFrame);
      button.click();
    });
  await expect(page.getByLabel('Please try again in a moment.', { exact: true })).toHaveCSS(
    'opacity',
    '1',
  );
});
