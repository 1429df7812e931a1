import { linking, pageOfLink } from './linking';

const ID = '0f8fad5b-d9cb-469f-a165-70867728950e';

function leadsTo(link: string) {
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
])('%s', (link, ...page) => expect(leadsTo(link)).toEqual(page));

type Place = string | { path?: string; alias?: string[]; screens?: Record<string, Place> };

function pathsOf(name: string, place: Place): [path: string, page: string][] {
  const { path = '', alias = [], screens } = typeof place === 'string' ? { path: place } : place;
  if (!screens) return [path, ...alias].map((own) => [own, name]);
  return Object.entries(screens).flatMap(([inner, within]) =>
    pathsOf(inner, within).map(([own, page]): [string, string] => [path + own, page]),
  );
}

test('no path of the table, nor any of its other spellings, is taken by another page', () => {
  const paths = pathsOf('', linking.config as Place).filter(
    // The address of a page that no link opens.
    ([, name]) => name !== 'NotificationDetail',
  );
  const opened = paths.map(([path]) => {
    const page = pageOfLink(`https://tarnova.example/${path.replace(/:\w+\??/, ID)}`);
    return [path, page?.screen ?? page?.tab];
  });
  expect(paths).toContainEqual(['account/coach/wallet', 'CoachWallet']);
  expect(opened).toEqual(paths);
});

test.each([
  'https://tarnova.example/app/auth/recovery?token=a',
  'https://tarnova.example:8443/orders',
  'https://tarnova.example.org/orders',
  'http://tarnova.example/orders',
  'tarnova://Auth?redirect=a',
  'tarnova://account/nothing',
  'orders',
])('leads nowhere: %s', (link) => expect(pageOfLink(link)).toBeUndefined());

test.each([
  ['riders=3&resortIds=a,%20b%20,,c&sort=newest', { riders: 3, resortIds: ['a', 'b', 'c'] }],
  ['riders=&minPrice=-1.5e3&maxPrice=cheap', { riders: 0, minPrice: -1500 }],
  ['valueOf=1&pageSize=100&__proto__=a&locale=fr&q=park', { q: 'park' }],
  ['sportType=both&coachLevel=level_2', { coachLevel: 'level_2' }],
  ['q=powder+snow&q=park&languageCodes=', { q: 'park', languageCodes: [] }],
])('reads the search %s', (query, params) => {
  expect(leadsTo(`tarnova://search?${query}`)).toEqual(['SearchTab', 'SearchResults', params]);
});

test('takes no text for the search that a coach was found by', () => {
  expect(leadsTo('tarnova://coaches/a?search=b')).toEqual([
    'SearchTab',
    'CoachDetail',
    { id: 'a' },
  ]);
});

function address(tab: string, screen: string, params: object) {
  const state = { routes: [{ name: screen, params }] };
  const root = { routes: [{ name: 'Main', state: { routes: [{ name: tab, state }] } }] };
  return linking.getPathFromState?.(root, linking.config);
}

test('writes addresses that lead back, and no records into them', () => {
  const search = { q: 'a b', riders: 2, resortIds: ['x', 'y'], sort: undefined };
  const path = address('SearchTab', 'SearchResults', search);
  expect(leadsTo(`tarnova:/${path}`)).toEqual([
    'SearchTab',
    'SearchResults',
    { q: 'a b', riders: 2, resortIds: ['x', 'y'] },
  ]);
  expect(address('SearchTab', 'CoachDetail', { id: 'a', search })).toBe('/coaches/a');
  const saved = address('SavedTab', 'CoachDetail', { id: 'a' });
  expect(leadsTo(`tarnova:/${saved}`)).toEqual(['SavedTab', 'CoachDetail', { id: 'a' }]);
});
