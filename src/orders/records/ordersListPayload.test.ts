import { testOrdersPage } from '@/testing/testOrder';

import type { OrderViewer } from '../orderTypes';
import { isOrdersListPayload } from './ordersListPayload';

const AT = '2027-01-10T01:00:00Z';
const one = testOrdersPage(1);
const withOrder = (fields: object) => ({
  ...one,
  items: [{ id: 'a', status: 'completed', ...fields }],
});
const amounts = {
  grossAmount: 1,
  commissionRate: 1,
  commissionAmount: 1,
  estimatedNetAmount: 1,
  displayAmount: 1,
};
const withEarnings = (
  settlementStatus: string,
  actualNetAmount?: unknown,
  settledAt: unknown = null,
) => withOrder({ coach_earnings: { ...amounts, settlementStatus, actualNetAmount, settledAt } });

test.each<[string, unknown, OrderViewer]>([
  ['a middle page', testOrdersPage(25, 2), 'student'],
  ['a last page', testOrdersPage(25, 3), 'student'],
  ['a page beyond the last', testOrdersPage(25, 4), 'student'],
  ['nulls', withOrder({ resort: null, hours: null, snapshot_json: { slots: null } }), 'student'],
  ["a broken field of the coach's view", withOrder({ student_profile: 7 }), 'student'],
  ["a broken field of the learner's view", withOrder({ coach: 7 }), 'coach'],
  ['a settlement under way', withEarnings('processing', null), 'coach'],
  ['settled earnings', withEarnings('settled', 1, AT), 'coach'],
])('accepts %s', (_, page, view) => {
  expect(isOrdersListPayload(page, view)).toBe(true);
});

test.each<[string, unknown]>([
  ['too few orders', { ...testOrdersPage(25), items: one.items }],
  ['`hasMore` on the last page', { ...one, hasMore: true }],
  ['a repeated order', { ...testOrdersPage(2), items: [...one.items, ...one.items] }],
  ['a missing count', { ...one, counts: { all: 1 } }],
  ['a tab with more orders than the total', { ...one, counts: { ...one.counts, active: 2 } }],
  ['a blank id', withOrder({ id: ' ' })],
  ['a lesson of no length', withOrder({ start_at: AT, end_at: AT })],
  ['a slot of no length', withOrder({ snapshot_json: { slots: [{ start: AT, end: AT }] } })],
  ['a time without a zone', withOrder({ updated_at: '2027-01-10T01:00:00' })],
  ['an amount as text', withOrder({ payable_amount: '1' })],
  ['a settlement without its date', withEarnings('settled', 1)],
  ['an estimate that is credited', withEarnings('estimated', 1, AT)],
  ['earnings that lack a key', withEarnings('estimated')],
])('rejects a page with %s', (_, page) => {
  expect(isOrdersListPayload(page, 'coach')).toBe(false);
});
