/*
 * Checks the guest search procedures against the sample data of one backend: filters, trip days,
 * prices, sorting, cursor paging and the enrichment of results. The tests share one `state`, and
 * the trip test places an order that stays there for the tests after it. Many expectations name
 * sample coaches, so changing their names, prices or resorts can break them.
 */
import { addDaysToDateKey } from '../../../src/domain/dateKeys';
import { fieldsOf, recordsOf, type Fields } from '../../../src/domain/fields';
import { normalizePublicCertificationProjection } from '../../../src/domain/publicCertifications';
import { dateKeyInTimezone } from '../../../src/domain/zonedTime';
import { createBackend } from '../../backend';
import { coaches } from '../../data/coaches/coaches';
import { people } from '../../data/people';
import { RESORTS } from '../../data/resorts';
import { placeSampleOrder } from '../../samples/sampleLesson';

const { procedures, state } = createBackend({
  site: { folder: __dirname },
  publicKey: '',
  signingKey: '',
});

/**
 * Runs a procedure without an account, and fails if it is not open to guests.
 */
function call(name: string, args: Fields): unknown {
  const procedure = procedures.get(name);
  if (!procedure?.guest) throw new Error(`Guests have no procedure ${name}`);
  return procedure.run(args, undefined);
}

const search = (args: Fields = {}) =>
  recordsOf(call('release069_search_coaches_cursor', { p_page_size: 50, p_riders: 1, ...args }));
const names = (rows: Fields[]) => rows.map((row) => row.public_name);

const { niseko, chamonix, appi, zao } = RESORTS;

test.each([
  ['a resort in any language', { p_q: '藏王 zao' }, ['遠藤 大輔', '許哲維']],
  ['a region', { p_q: 'french alps' }, ['Claire Fontaine', 'Jonas Keller']],
  ['part of a name', { p_q: 'ｋｅｎｊｉ' }, ['Kenji Mori']],
  ['a resort', { p_resort_ids: [chamonix.id] }, ['Claire Fontaine', 'Jonas Keller']],
  [
    'sport and level, where teachers of both sports count',
    { p_sport_type: 'single_board', p_coach_level: 'level_3' },
    ['Ben Whitaker', '赵天宇'],
  ],
  [
    'another language by its name',
    { p_language_codes: ['other'], p_language_other_query: '法语' },
    ['Alexandre Beaumont-Delacroix de La Tour', 'Claire Fontaine'],
  ],
  [
    'any of two styles',
    { p_teaching_styles: ['ground_trick', 'park_freestyle'], p_q: 'nagano' },
    ['Jack O’Leary', '李俊杰'],
  ],
  ['a group that only some take', { p_riders: 7 }, ['Lukas Gruber', '遠藤 大輔']],
  [
    'the price of a person in the group',
    { p_riders: 3, p_max_price: 2800 },
    ['Priya Raman', '遠藤 大輔'],
  ],
  [
    'the price in yen of a lesson paid in euros',
    { p_min_price: 15_000, p_q: 'chamonix' },
    ['Claire Fontaine'],
  ],
])('finds by %s', (_, args, expected) => {
  // Both lists are sorted because these cases test who is found, and not in which order.
  expect(names(search(args)).sort()).toEqual(expected.sort());
});

test('finds coaches who have time during a trip, and returns on how many days', () => {
  // The trip is counted from the day in Tokyo on which the data set was loaded, so the test needs
  // no fixed calendar date.
  const today = dateKeyInTimezone(state.dataSet.loadedAt, 'Asia/Tokyo');
  const trip = { p_date_start: addDaysToDateKey(today, 4), p_date_end: addDaysToDateKey(today, 6) };
  const freeDays = () => search(trip).find((row) => row.user_id === people.coach.id)?.match_days;
  expect(freeDays()).toBe(2);
  expect(names(search(trip))).not.toContain('Jonas Keller');

  // Filling both the morning and the afternoon of one trip day leaves the coach free on 1 day
  // instead of 2.
  placeSampleOrder(state, {
    times: [
      [4, 'morning'],
      [4, 'afternoon'],
    ],
  });
  expect(freeDays()).toBe(1);
});

test('returns no price if it is unconfirmed at one of the possible resorts', () => {
  const priceAt = (resorts: string[] | null) =>
    search({ p_q: '許哲維', p_resort_ids: resorts })[0]?.min_private_price_jpy;
  // Without a resort filter the unconfirmed resort counts too, so there is no price. Appi alone
  // gives `null` and Zao alone 8000, so only the searched resorts matter.
  expect([priceAt(null), priceAt([appi.id]), priceAt([zao.id])]).toEqual([null, null, 8000]);
});

test('sorts by price and rating, and puts coaches without a price last', () => {
  const prices = (sort: string) => search({ p_sort: sort }).map((row) => row.min_private_price_jpy);
  const rising = prices('price_asc');
  const priced = rising.filter((price) => price !== null).map(Number);
  // `sort` changes `priced` in place, and the descending check below reverses that sorted list, so
  // the two checks must stay in this order. Both expect exactly two coaches without a price.
  expect(rising).toEqual([...priced.sort((a, b) => a - b), null, null]);
  expect(prices('price_desc')).toEqual([...priced.reverse(), null, null]);
  const ratings = search({ p_sort: 'rating_desc' }).map((row) => Number(row.avg_rating));
  expect(ratings).toEqual([...ratings].sort((a, b) => b - a));
});

describe('paging', () => {
  test.each(['recommended', 'price_asc', 'price_desc', 'rating_desc'])(
    'shows every coach once, sorted as "%s"',
    (sort) => {
      const found: Fields[] = [];
      let cursor: unknown = null;
      // Follows the cursors in pages of 4 until `has_more` is false. The joined pages must equal
      // the single large page in names and order, which rules out gaps and repeats at the page
      // borders.
      do {
        const page = search({ p_sort: sort, p_page_size: 4, p_cursor: cursor });
        found.push(...page);
        const last = page.at(-1);
        cursor = last?.has_more ? last.row_cursor : null;
        expect(cursor ?? 'A').toMatch(/^[A-Za-z0-9+/=]{1,2048}$/);
      } while (cursor);
      expect(names(found)).toEqual(names(search({ p_sort: sort })));
      expect(found).toHaveLength(Number(found[0]?.total_count));
    },
  );

  test('refuses the cursor of another search, and a manipulated one', () => {
    const cursor = String(search()[0]?.row_cursor);
    // The first case sends an intact cursor with a different query. The second cuts off 8 Base64
    // characters, which are the first 6 bytes of the JSON, so the rest no longer parses.
    for (const args of [{ p_q: 'niseko', p_cursor: cursor }, { p_cursor: cursor.slice(8) }]) {
      expect(() => search(args)).toThrow('INVALID_SEARCH_CURSOR');
    }
  });
});

test('the app can show every certificate', () => {
  const found = coaches(state).map(({ id }) => id);
  const enrichment = fieldsOf(
    call('release091_get_mobile_coach_search_enrichment', {
      p_coach_user_ids: found,
      p_locale: 'zh-TW',
    }),
  );
  const certifications = recordsOf(enrichment.certifications);
  expect(certifications.length).toBeGreaterThan(found.length);
  expect(certifications.map(normalizePublicCertificationProjection)).not.toContain(null);
  expect(recordsOf(enrichment.resorts)).toContainEqual(
    expect.objectContaining({ id: niseko.id, name: '二世谷', settlement_currency: 'JPY' }),
  );
});
