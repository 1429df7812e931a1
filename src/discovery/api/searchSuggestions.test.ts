import { fakeBackend } from '@/testing/fakeBackend';

import { fetchSearchSuggestions } from './searchSuggestions';

const RESORTS = 'rpc/release016_search_active_resorts';
const COACHES = 'rpc/release069_search_coaches_cursor';

const resort = { name_zh_cn: '二世古', region: 'Hokkaido', country: 'Japan' };
const found = {
  [RESORTS]: () => [
    { ...resort, id: 'niseko', name_en: 'Niseko Hokkaido', name_zh_tw: null },
    { ...resort, id: 'rusutsu', name_en: 'Rusutsu', country: null },
    { ...resort, id: 'nameless', name_zh_cn: '' },
  ],
  [COACHES]: () => [
    {
      user_id: 'ann',
      public_name: 'Ann',
      sport_type: 'double_board',
      avg_rating: 4.85,
      rating_count: 12,
    },
  ],
};

test('suggests the region once, then its resorts, then coaches', async () => {
  const calls = fakeBackend(found);
  expect(await fetchSearchSuggestions(' hokk ', 'zh-TW')).toEqual([
    { type: 'destination', id: 'destination-hokkaido', label: 'Hokkaido', subtitle: 'Japan' },
    { type: 'resort', id: 'niseko', label: '二世古', subtitle: 'Hokkaido · Japan' },
    { type: 'resort', id: 'rusutsu', label: '二世古', subtitle: 'Hokkaido' },
    { type: 'coach', id: 'ann', label: 'Ann', subtitle: 'Ski · 4.8 (12)' },
  ]);
  expect(calls.map(({ body }) => body)).toEqual([
    { p_q: 'hokk', p_limit: 5 },
    expect.objectContaining({
      p_q: 'hokk',
      p_sort: 'rating_desc',
      p_page_size: 5,
      p_date_end: null,
    }),
  ]);
});

test('ignores a single character, and returns no partial suggestions', async () => {
  const refuse = () => {
    throw { code: '57014' };
  };
  const calls = fakeBackend({ ...found, [RESORTS]: refuse });
  expect(await fetchSearchSuggestions(' 雪 ', 'en')).toEqual([]);
  expect(calls).toEqual([]);
  expect(await fetchSearchSuggestions('hokk', 'en')).toEqual([]);
  expect(calls).toHaveLength(2);
});
