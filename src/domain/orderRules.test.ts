/*
 * Checks the order in which the tab counts are consulted, where a missing count means the same as
 * zero.
 */
import { selectDefaultOrderWorkTab } from './orderRules';

test.each([
  [{ action_required: 1, scheduled: 2 }, 'action_required'],
  [{ action_required: 0, scheduled: 2 }, 'scheduled'],
  [{ active: 1, all: 3 }, 'active'],
  [{ all: 2 }, 'all'],
  [{}, 'active'],
])('for the counts %j, opens the tab %s', (counts, tab) => {
  expect(selectDefaultOrderWorkTab(counts)).toBe(tab);
});
