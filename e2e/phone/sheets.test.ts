import { people } from '../../local-backend/data/people';
import { enCatalog } from '../../src/i18n/catalogs/en';
import { signIn } from './support/signIn';
import { expect, test } from './support/test';

test('a link opens its page above an open sheet, which is still open on the way back', async ({
  phone,
}) => {
  await phone.open('tarnova://orders');
  await signIn(phone, people.learner);
  await phone.open('tarnova://search');
  await phone.tap(/^Narrow results/);
  await phone.control(/^View \d/);

  await phone.open(`tarnova://coaches/${people.coachAbroad.id}`);
  await phone.tap('Save coach');
  await phone.find('a toast', ({ props }) => /^Coach saved/.test(String(props.accessibilityLabel)));

  await phone.back();
  await phone.tap(/^View \d/);
  await phone.control(/Details$/);
});

test('open filters do not overwrite the search of a new link', async ({ phone }) => {
  await phone.open('tarnova://search?q=Niseko');
  await phone.tap(/^Narrow results/);
  await phone.tap('Snowboard');

  await phone.open('tarnova://search?q=Chamonix');
  await phone.see('Chamonix ·');
  await phone.tap(/^Narrow results/);
  const keyword = await phone.field(enCatalog.search.keywordLabel);
  expect(keyword.props.text).toBe('Chamonix');
  await phone.tap(/^View \d/);
  await phone.see('Chamonix ·');
});
