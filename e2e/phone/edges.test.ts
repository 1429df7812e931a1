import { people } from '../../local-backend/data/people';
import { enCatalog } from '../../src/i18n/catalogs/en';
import type { View } from './device/View';
import type { Phone } from './support/Phone';
import { signIn } from './support/signIn';
import { expect, test } from './support/test';

const { auth, search } = enCatalog;

const bottomOf = ({ box }: View) => Math.round(box.y + box.height);
const scrollerOf = (view: View) => view.ancestors.find(({ type }) => type === 'RCTScrollView');

async function expectInSight(phone: Phone, ...views: View[]): Promise<void> {
  const hidden = () => views.filter((view) => !phone.isInSight(view)).map(({ name }) => name);
  await expect.poll(hidden).toEqual([]);
}

for (const display of [
  { width: 393, height: 851, statusBar: 32, navigationBar: 48 },
  { width: 360, height: 640, statusBar: 24, navigationBar: 24 },
]) {
  test.describe(`on ${display.width} by ${display.height} points`, () => {
    test.use({ display });

    test('an agreement’s buttons stand above the bottom bar', async ({ phone }) => {
      await phone.open('tarnova://orders');
      await phone.tap(auth.registerNow);
      await phone.tap(new RegExp(`^${auth.viewAndConfirmLegal}`));
      await expectInSight(phone, await phone.control(enCatalog.common.cancel));
    });

    test('the sign-in ends at the bottom bar, and then at the keyboard', async ({ phone }) => {
      await phone.open('tarnova://orders');
      const page = scrollerOf(await phone.field(auth.password));
      const gap = () => page && phone.native.keyboard.top() - bottomOf(page);
      await expect.poll(gap).toBe(0);

      const password = await phone.type(auth.password, 'secret');
      await expect.poll(gap).toBe(0);
      await expectInSight(phone, password);
    });

    test('suggestions and a field in a sheet stay above the keyboard', async ({ phone }) => {
      await phone.open();
      const keyword = await phone.type(search.keywordLabel, 'nise');
      await expectInSight(phone, keyword, await phone.control(/^Niseko United/));

      await phone.tap(search.viewResults);
      await phone.tap(/^Narrow results/);
      await phone.tap('Other');
      const language = await phone.type(/language/i, 'Korean');
      expect(phone.native.keyboard.isUp()).toBe(true);
      await expectInSight(phone, language, await phone.control(/^View \d/));
    });

    test('the field being filled in stays in sight when a late response makes its sheet grow', async ({
      phone,
      backend,
    }) => {
      await backend.plan({ path: '/rest/v1/resorts*', delayMs: 4000 });
      await phone.open('tarnova://search');
      await phone.tap(/^Narrow results/);
      await phone.tap('Other');
      const language = await phone.type(/language/i, 'Korean');
      await expectInSight(phone, language);
      await phone.see(search.keywordResortHint);
      await expectInSight(phone, language);

      await phone.back();
      const keyword = await phone.type(search.keywordLabel, 'nise');
      await phone.control(/^Niseko United/);
      await expectInSight(phone, keyword);
    });
  });
}

test('a screen reader announces a form error, and a toast stays above the bottom bar', async ({
  phone,
}) => {
  await phone.open(`tarnova://coaches/${people.coach.id}`);
  await phone.tap('Save coach');
  await phone.type(auth.emailAddress, 'nobody');
  await phone.tap(auth.emailPasswordContinue);
  const error = await phone.find('the error', ({ isText, text }) => isText && /valid/.test(text));
  expect(error.props.accessibilityLiveRegion).toBe('polite');

  await signIn(phone, people.secondLearner);
  await phone.tap('Save coach');
  // This learner has saved the coach before, but the list may not have loaded yet.
  const toast = await phone.find('the toast', ({ props }) =>
    /^Coach (saved|removed)/.test(String(props.accessibilityLabel)),
  );
  expect(bottomOf(toast)).toBeLessThan(phone.native.keyboard.top() - 16);
});
