import { linking, pageOfLink } from './linking';
import { isValidExplicitNavigationUrl } from './restore/explicitLinks';

const ID = '0f8fad5b-d9cb-469f-a165-70867728950e';

function pageIn(link: string) {
  const { tab, screen, params } = pageOfLink(link) ?? {};
  return [tab, screen, params && JSON.parse(JSON.stringify(params))];
}

test.each([
  ['tarnova://', 'SearchTab', 'SearchEntry', undefined],
  ['https://tarnova.example?ref=A1B2C3', 'SearchTab', 'SearchEntry', undefined],
  ['tarnova://coach/workspace', 'CoachWorkspaceTab', 'CoachWorkspaceHome', undefined],
  ['tarnova://coach/schedule', 'CoachScheduleTab', undefined, undefined],
  [`tarnova://coaches/${ID}#about`, 'SearchTab', 'CoachDetail', { id: ID }],
  ['https://tarnova.example/booking', 'SearchTab', 'BookingWizard', {}],
  ['https://tarnova.example/booking/a', 'SearchTab', 'BookingWizard', { coachId: 'a' }],
  ['tarnova://booking?coachId=a', 'SearchTab', 'BookingWizard', { coachId: 'a' }],
  ['tarnova://saved/booking?coachId=a', 'SavedTab', 'BookingWizard', { coachId: 'a' }],
  ['tarnova://account/wishlist', 'SavedTab', 'SavedList', undefined],
  ['tarnova://app/messages', 'MessagesTab', 'ThreadList', undefined],
  ['tarnova://messages/a?orderId=b', 'MessagesTab', 'ThreadDetail', { id: 'a', orderId: 'b' }],
  ['tarnova://orders', 'BookingsTab', 'OrdersList', undefined],
  ['tarnova://orders/a', 'BookingsTab', 'OrderDetail', { id: 'a' }],
  ['tarnova://orders/a/review', 'BookingsTab', 'Review', { id: 'a' }],
  ['tarnova://orders/a/success', 'BookingsTab', 'OrderSuccess', { orderId: 'a' }],
  ['tarnova://pay/return?session_id=a', 'BookingsTab', 'PaymentReturn', { session_id: 'a' }],
  ['tarnova://account', 'AccountTab', 'ProfileDashboard', undefined],
  ['tarnova://account/notifications', 'AccountTab', 'NotificationCenter', undefined],
  [
    'https://tarnova.example/app/account/notifications/detail?title=Refund&body=Call',
    'AccountTab',
    'NotificationCenter',
    undefined,
  ],
  ['tarnova://account/coach/wallet', 'AccountTab', 'CoachWallet', undefined],
])('%s', (link, ...page) => expect(pageIn(link)).toEqual(page));

type PathConfig =
  string | { path?: string; alias?: string[]; screens?: Record<string, PathConfig> };

function pathsOf(name: string, pathConfig: PathConfig): [path: string, page: string][] {
  const {
    path = '',
    alias = [],
    screens,
  } = typeof pathConfig === 'string' ? { path: pathConfig } : pathConfig;
  if (!screens) return [path, ...alias].map((ownPath) => [ownPath, name]);
  return Object.entries(screens).flatMap(([inner, within]) =>
    pathsOf(inner, within).map(([innerPath, page]): [string, string] => [path + innerPath, page]),
  );
}

test('every path and alias opens its own page', () => {
  const paths = pathsOf('', linking.config as PathConfig).filter(
    // Links with this path open another page.
    ([, name]) => name !== 'NotificationDetail',
  );
  const opened = paths.map(([path]) => {
    const page = pageOfLink(`https://tarnova.example/${path.replace(/:\w+\??/, ID)}`);
    return [path, page?.screen ?? page?.tab];
  });
  expect(paths).toContainEqual(['account/coach/wallet', 'CoachWallet']);
  expect(opened).toEqual(paths);
});

test('every path and alias takes precedence over the restored page, except for these', () => {
  const paths = pathsOf('', linking.config as PathConfig).map(([path]) => path);
  const takesPrecedence = (path: string) =>
    isValidExplicitNavigationUrl(`https://tarnova.example/${path.replace(/:\w+\??/, ID)}`);
  expect(paths.filter((path) => !takesPrecedence(path))).toEqual([
    'orders/:orderId/success',
    'account/about',
    'app/account/points',
    'app/account/notifications',
    'account/notifications',
    'app/account/notifications/detail',
    'app/coach/onboarding',
  ]);
});

test.each([
  'https://tarnova.example/app/auth/recovery?token=a',
  'https://tarnova.example:8443/orders',
  'https://tarnova.example.org/orders',
  'http://tarnova.example/orders',
  'tarnova://Auth?redirect=a',
  'tarnova://account/nothing',
  'orders',
])('does not open a page: %s', (link) => expect(pageOfLink(link)).toBeUndefined());

test.each([
  ['riders=3&resortIds=a,%20b%20,,c&sort=newest', { riders: 3, resortIds: ['a', 'b', 'c'] }],
  ['riders=&minPrice=-1.5e3&maxPrice=cheap', { riders: 0, minPrice: -1500 }],
  ['valueOf=1&pageSize=100&__proto__=a&locale=fr&q=park', { q: 'park' }],
  ['sportType=both&coachLevel=level_2', { coachLevel: 'level_2' }],
  ['q=powder+snow&q=park&languageCodes=', { q: 'park', languageCodes: [] }],
])('parses the search %s', (query, params) => {
  expect(pageIn(`tarnova://search?${query}`)).toEqual(['SearchTab', 'SearchResults', params]);
});

test("ignores a text in place of the search parameters of a coach's page", () => {
  expect(pageIn('tarnova://coaches/a?search=b')).toEqual(['SearchTab', 'CoachDetail', { id: 'a' }]);
});

function pathOf(tab: string, screen: string, params: object) {
  const state = { routes: [{ name: screen, params }] };
  const root = { routes: [{ name: 'Main', state: { routes: [{ name: tab, state }] } }] };
  return linking.getPathFromState?.(root, linking.config);
}

test('writes URLs that open the same page again, without nested objects', () => {
  const search = { q: 'a b', riders: 2, resortIds: ['x', 'y'], sort: undefined };
  const path = pathOf('SearchTab', 'SearchResults', search);
  expect(pageIn(`tarnova:/${path}`)).toEqual([
    'SearchTab',
    'SearchResults',
    { q: 'a b', riders: 2, resortIds: ['x', 'y'] },
  ]);
  expect(pathOf('SearchTab', 'CoachDetail', { id: 'a', search })).toBe('/coaches/a');
  const saved = pathOf('SavedTab', 'CoachDetail', { id: 'a' });
  expect(pageIn(`tarnova:/${saved}`)).toEqual(['SavedTab', 'CoachDetail', { id: 'a' }]);
});
