/*
 * Checks where the prices of a search result come from, given the coach's resorts and the resorts
 * searched for. Each case sends raw resort records through readCoachEnrichment and the search
 * through normalizeCoachSearchParams, then gives both to readCoachSearchItem. The amounts of the
 * row and the resorts differ, so a price from the wrong source fails the test.
 */
import { normalizeCoachSearchParams } from '../searchParams';
import { readCoachEnrichment } from './coachEnrichment';
import { readCoachSearchItem } from './coachSearchItem';

const [YEN, OPEN, EURO] = ['1', '2', '3'].map((id) => `${id}0000000-0000-0000-0000-000000000000`);
const resort = { coach_user_id: 'ann', pricing_confirmed: true, settlement_currency: 'JPY' };
const RESORTS = [
  { ...resort, id: YEN, private_price: 8_000, group_price: 5_000, max_group_size: 6 },
  { ...resort, id: OPEN, private_price: 9_000, pricing_confirmed: false },
  { ...resort, id: EURO, private_price: 70, settlement_currency: 'EUR' },
];
const ROW = {
  user_id: 'ann',
  min_private_price_jpy: 7_000,
  group_price_jpy: 4_000,
  min_group_size: 2,
  max_group_size: 4,
};

const NO_PRICES = { pricingPending: true, privatePriceJpy: undefined, groupPriceJpy: undefined };
const YEN_PRICES = { privatePriceJpy: 8_000, groupPriceJpy: 5_000, groupPriceMaxRiders: 6 };
const ROW_PRICES = { privatePriceJpy: 7_000, groupPriceJpy: 4_000, groupPriceMaxRiders: 4 };

// In the case where the coach does not teach, OPEN is searched but only YEN is held. No resort
// matches, so the whole list counts and the price is 8,000.
test.each([
  ['all resorts, one of them without a confirmed price', RESORTS, [], NO_PRICES],
  ['several resorts, one of them without a confirmed price', RESORTS, [YEN, OPEN], NO_PRICES],
  ['a resort that is paid in yen', RESORTS, [YEN], { pricingPending: false, ...YEN_PRICES }],
  ['a resort that is paid in euros', RESORTS, [EURO], { pricingPending: false, ...ROW_PRICES }],
  ['a resort where the coach does not teach', RESORTS.slice(0, 1), [OPEN], YEN_PRICES],
  ['a coach without resorts', [], [YEN], { pricingPending: false, ...ROW_PRICES }],
])('the price for %s', (_what, resorts, resortIds, prices) => {
  const enrichment = readCoachEnrichment({ resorts });
  const params = normalizeCoachSearchParams({ locale: 'en', resortIds });
  expect(readCoachSearchItem(ROW, enrichment, params)).toMatchObject({
    groupPriceMinRiders: 2,
    ...prices,
  });
});
