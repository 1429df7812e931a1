import { fetchSavedCoaches } from '@/accountApi/savedCoachesApi';
import { fakeBackend } from '@/testing/fakeBackend';

import { getSavedCoachesPage, getSavedCoachIds } from './savedCoachesApi';

jest.mock('@/accountApi/savedCoachesApi', () => ({ fetchSavedCoaches: jest.fn() }));

test('combines the coaches from all lists of the user', async () => {
  const responses = {
    wishlists: () => [{ id: 1 }, { id: 2 }],
    wishlist_items: () => [{ coach_user_id: 'ann' }, { coach_user_id: 'ben' }, {}],
  };
  const calls = fakeBackend(responses);
  expect(await getSavedCoachIds('me')).toEqual(new Set(['ann', 'ben']));
  expect(calls.map(({ query }) => query)).toEqual([
    { select: 'id', user_id: 'eq.me' },
    { select: 'coach_user_id', wishlist_id: 'in.(1,2)' },
  ]);

  fakeBackend({ ...responses, wishlist_items: () => Promise.reject({ code: '57014' }) });
  expect(await getSavedCoachIds('me')).toBeUndefined();
});

test('converts a saved coach to a list item with the available fields', async () => {
  const coach = {
    coachId: 'ann',
    publicName: 'Ann',
    sportType: 'both',
    avgRating: 5,
    ratingCount: 1,
  } as const;
  const unknown = { avatarUrl: null, coachLevel: null, privatePriceJpy: null };
  const items = ['Niseko', null].map((primaryResort) => ({ ...coach, ...unknown, primaryResort }));
  jest.mocked(fetchSavedCoaches).mockResolvedValue({ ok: true, data: { items, nextCursor: null } });

  const page = await getSavedCoachesPage('en');
  expect(page.nextCursor).toBeUndefined();
  expect(page.items).toMatchObject([
    { avatarUrl: expect.stringMatching(/^\/img\/avatars/), supportedResorts: [{ name: 'Niseko' }] },
    { supportedResorts: undefined },
  ]);

  const error = 'missing_session';
  jest.mocked(fetchSavedCoaches).mockResolvedValue({ ok: false, status: 401, error });
  await expect(getSavedCoachesPage('en')).rejects.toThrow(error);
});
