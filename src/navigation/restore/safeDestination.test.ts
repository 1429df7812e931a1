import type { TabPage } from '../routes';
import { buildSafeInitialState } from '../tabPages';
import { selectSafeNavigationDestination } from './safeDestination';

const guest = { role: null, authenticated: false };
const learner = { role: 'student_parent', authenticated: true };
const coach = { role: 'coach', authenticated: true };
const admin = { role: 'admin', authenticated: true };

const orders: TabPage = { tab: 'BookingsTab', screen: 'OrdersList' };
const order: TabPage = { tab: 'BookingsTab', screen: 'OrderDetail', params: { id: 'a' } };
const saved: TabPage = { tab: 'SavedTab', screen: 'SavedList' };
const workspace: TabPage = { tab: 'CoachWorkspaceTab', screen: 'CoachWorkspaceHome' };
const schedule: TabPage = { tab: 'CoachScheduleTab' };
const account: TabPage = { tab: 'AccountTab', screen: 'ProfileDashboard' };
const points: TabPage = { tab: 'AccountTab', screen: 'Points' };

test.each([
  ['an order', learner, order, orders],
  ['an order', guest, order, undefined],
  [
    'a conversation',
    coach,
    { tab: 'MessagesTab', screen: 'ThreadDetail', params: { id: 'a' } },
    { tab: 'MessagesTab', screen: 'ThreadList' },
  ],
  [
    'a coach',
    guest,
    { tab: 'SearchTab', screen: 'CoachDetail', params: { id: 'a' } },
    { tab: 'SearchTab', screen: 'SearchEntry' },
  ],
  [
    'a search',
    guest,
    { tab: 'SearchTab', screen: 'SearchResults', params: { riders: 2 } },
    { tab: 'SearchTab', screen: 'SearchResults', params: { riders: 2 } },
  ],
  // Without what must not be stored, these would be other searches.
  ...[{ q: 'Hakuba' }, { dateStart: '2027-01-03', dateEnd: '2027-01-07' }].map((params) => [
    'a search',
    guest,
    { tab: 'SearchTab', screen: 'SearchResults', params: { ...params, riders: 2 } },
    { tab: 'SearchTab', screen: 'SearchEntry' },
  ]),
  ['saved coaches', learner, saved, saved],
  ['saved coaches', admin, saved, undefined],
  ['the workspace', coach, { tab: 'CoachWorkspaceTab', screen: 'CoachPricing' }, workspace],
  ['the workspace', learner, workspace, undefined],
  ['the schedule', coach, schedule, schedule],
  ['the schedule', learner, schedule, undefined],
  ['points', learner, points, points],
  ['the profile form', learner, { tab: 'AccountTab', screen: 'EditProfile' }, account],
  ['the account', guest, account, undefined],
] as [string, typeof guest, TabPage, TabPage | undefined][])(
  'restores %s for %j',
  (_name, viewer, page, safe) => {
    expect(selectSafeNavigationDestination(buildSafeInitialState(page), viewer)).toEqual(safe);
  },
);

function storedSearch(params: unknown) {
  const state = { routes: [{ name: 'SearchResults', params }] };
  const tabs = { routes: [{ name: 'SearchTab', state }] };
  const root = { routes: [{ name: 'Main', state: tabs }] };
  return JSON.stringify(selectSafeNavigationDestination(root, guest)?.params);
}

test.each([
  [{ languageOtherQuery: 'b' }, undefined],
  [['single_board'], undefined],
  [{ sportType: 'both', riders: 2.5, minPrice: 1_000_001, sort: 'newest' }, undefined],
  [{ riders: '3', maxPrice: Infinity, resortIds: [], languageCodes: ['en', 1] }, undefined],
  [{ riders: 21, resortIds: ['a b'], teachingStyleCodes: Array(13).fill('carving') }, undefined],
  [{ sort: 'price_asc', minPrice: 0, riders: 20 }, '{"riders":20,"minPrice":0,"sort":"price_asc"}'],
  [{ resortIds: ['b', 'a', 'b'] }, '{"resortIds":["b","a"]}'],
])('stores the search %j as %s', (params, stored) => expect(storedSearch(params)).toBe(stored));

test.each([
  ['a page that covers the tabs', { index: 1, routes: [{ name: 'Main' }, { name: 'Auth' }] }],
  ['no routes', { routes: [] }],
  ['an index out of range', { index: 1, routes: [{ name: 'Main' }] }],
  ['too many routes', { routes: Array(17).fill({ name: 'Main' }) }],
  ['a broken state', { routes: [{ name: 'Main', state: null }] }],
])('selects no page from %s', (_name, state) => {
  expect(selectSafeNavigationDestination(state, learner)).toBeUndefined();
});

test('ignores states that are nested too deeply', () => {
  const nested = (depth: number): object => ({
    routes: [depth > 0 ? { name: 'SearchTab', state: nested(depth - 1) } : { name: 'SearchEntry' }],
  });
  const root = (depth: number) => ({ routes: [{ name: 'Main', state: nested(depth - 1) }] });
  expect(selectSafeNavigationDestination(root(8), guest)).toBeDefined();
  expect(selectSafeNavigationDestination(root(9), guest)).toBeUndefined();
});
