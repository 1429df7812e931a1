import { isValidExplicitNavigationUrl } from './explicitLinks';

const THREAD = '0f8fad5b-d9cb-469f-a165-70867728950e';
const WEB = 'https://tarnova.example';

test.each([
  WEB,
  `${WEB}/search/?q=a%20b`,
  `${WEB}:443/orders/a/review`,
  `${WEB}/app/auth/recovery?token=a#b`,
  'tarnova://search',
  'tarnova://coaches/a-b_1?ref=%20',
  'tarnova://booking',
  'tarnova://app/orders/a/review',
  'tarnova://account/wishlist',
  'tarnova://account/coach/wallet',
  'tarnova://messages',
  `tarnova://app/messages/${THREAD}?orderId=a`,
])('takes precedence over the restored page: %s', (link) => {
  expect(isValidExplicitNavigationUrl(link)).toBe(true);
});

test.each([
  null,
  '',
  'search',
  // Pages that have a link, but do not take precedence.
  'tarnova://orders/a/success',
  'tarnova://account/about',
  `${WEB}/account/notifications`,
  `${WEB}/app/account/notifications`,
  `${WEB}/app/account/notifications/detail`,
  `${WEB}/app/account/points`,
  `${WEB}/app/coach/onboarding`,
  // Password recovery, which is not a page of the navigation.
  'tarnova://auth/recovery',
  'tarnova://app/auth/recovery',
  // Links that are not in the app's own format.
  'tarnova://',
  'tarnova://search/',
  'tarnova://search#a',
  'TARNOVA://search',
  'tarnova://coaches/a%20b',
  'tarnova://coaches//a',
  'tarnova://user@search',
  // Other sites.
  'http://tarnova.example/search',
  `${WEB}:8443/search`,
  'https://tarnova.example.org/search',
  // Threads with an invalid id, or with a second id in the query.
  'tarnova://messages/a',
  `tarnova://messages/${THREAD}?thread=a`,
  `${WEB}/app/messages?id=${THREAD}`,
  `${WEB}/search?q=${'a'.repeat(2048)}`,
])('does not take precedence: %s', (link) => {
  expect(isValidExplicitNavigationUrl(link)).toBe(false);
});
