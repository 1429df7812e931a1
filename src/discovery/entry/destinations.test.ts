import { testCoach } from '@/testing/testCoach';

import { mobileSearchCoaches } from '../api/coachSearchApi';
import { searchError } from '../api/searchErrors';
import { fetchAllDestinationStats, minStartingPrice, rankDestinations } from './destinations';

jest.mock('../api/coachSearchApi');

test('the starting price is the lowest confirmed price', () => {
  const coaches = [
    testCoach('a', { privatePriceJpy: 9000 }),
    testCoach('b', { privatePriceJpy: 7000 }),
    testCoach('c', { privatePriceJpy: 5000, pricingPending: true }),
    testCoach('d'),
  ];
  expect(minStartingPrice(coaches)).toBe(7000);
  expect(minStartingPrice(coaches.slice(2))).toBeUndefined();
});

test('sorts destinations by their number of coaches; those without data keep their order', async () => {
  const counts: Record<string, number> = { Whistler: 12, Chamonix: 3 };
  jest.mocked(mobileSearchCoaches).mockImplementation(async ({ q }) => {
    const total = counts[String(q)] ?? 0;
    const items = total > 0 ? [testCoach('a', { privatePriceJpy: 8000 })] : [];
    const error = q === 'Niseko' ? searchError('rpc_failed') : undefined;
    return { items, total, page: 1, pageSize: 10, hasMore: false, error };
  });
  const names = (stats: Parameters<typeof rankDestinations>[0]) =>
    rankDestinations(stats).map(({ name }) => name);

  const result = await fetchAllDestinationStats('en');
  const stats = {
    Niseko: {},
    Hakuba: { count: 0 },
    Whistler: { count: 12, startingPriceJpy: 8000 },
    Chamonix: { count: 3, startingPriceJpy: 8000 },
  };
  expect(result).toEqual({ ok: false, error: stats });
  expect(names({})).toEqual(['Niseko', 'Hakuba', 'Whistler', 'Chamonix']);
  expect(names(stats)).toEqual(['Whistler', 'Chamonix', 'Niseko', 'Hakuba']);
});
