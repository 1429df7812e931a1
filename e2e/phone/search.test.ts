import { people } from '../../local-backend/data/people';
import { enCatalog } from '../../src/i18n/catalogs/en';
import { takesTaps } from './support/shownViews';
import { signIn } from './support/signIn';
import { expect, test } from './support/test';

const HOME = 'Where would you like';

test('a guest finds a coach, signs in to save them, and finds them after a restart', async ({
  phone,
}) => {
  await phone.open();
  await phone.see(HOME);
  await phone.type(enCatalog.search.keywordLabel, 'nise');
  await phone.tap(/^Niseko United/);
  await phone.tap(/^When do you want/);
  await phone.see('Apply');
  const days = phone.views().filter((view) => /day, /.test(view.name) && takesTaps(view));
  await phone.tap(days[2]?.name ?? '');
  await phone.tap(days[8]?.name ?? '');
  await phone.tap(/^Apply/);
  await phone.tap(/^How many riders/);
  await phone.tap('2 riders');
  await phone.tap('View results');
  await phone.tap(/Details$/);
  await phone.tap('Save coach');
  await signIn(phone, people.admin);
  await phone.tap('Save coach');
  await phone.see('Coach saved');

  await phone.restart();
  await phone.tap(/^Saved/);
  await phone.control(/Details$/);

  const { asyncStorage, secureStore } = phone.native;
  expect([...secureStore.stored.values()].join()).toContain('refresh_token');
  expect([...asyncStorage.stored.values()].join()).not.toMatch(/refresh_token|eyJ/);
});

test('after a restart, a search by keyword is found whole on the first page', async ({ phone }) => {
  await phone.open();
  await phone.tap(/^How many riders/);
  await phone.tap('2 riders');
  await phone.tap(/Hakuba.*View coaches$/);
  await phone.control(/Details$/);
  await phone.restart();
  await phone.see(HOME);
  await phone.tap('Hakuba · 2 riders');
  await phone.control(/Hakuba.*2.riders/);
});
