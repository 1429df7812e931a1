// The paths of the web site that open in the app: those of the link table in
// src/navigation/linking.ts, and the recovery link. A test holds the two lists against each other.
// Everything else there, such as the first page, the download and the checkout, is the browser's.

const under = (folder, names) => names.split(' ').map((name) => `${folder}/${name}`);

const PAGES = [
  ...under('', 'search booking saved saved/booking messages orders account pay/return'),
  ...under('/coach', 'workspace schedule'),
  ...under('/account', 'wishlist language currency settings about legal'),
  ...under('/account', 'points invite notifications'),
  ...under('/account/coach', 'onboarding dashboard availability pricing orders wallet'),
  ...under('/account/coach', 'reviews profile'),
  ...under('/app', 'messages orders account invite payment/return auth/recovery'),
  ...under('/app/account', 'points notifications notifications/detail'),
  ...under('/app/coach', 'onboarding wallet'),
];

/** An id follows each of these. */
const FOLDERS = [
  ...under('', 'coaches/ booking/ messages/ orders/'),
  ...under('/saved', 'coaches/ booking/'),
  ...under('/app', 'messages/ orders/'),
];

/** @type {({ path: string } | { pathPrefix: string })[]} */
const claimedPaths = [
  ...PAGES.map((path) => ({ path })),
  ...FOLDERS.map((pathPrefix) => ({ pathPrefix })),
];

module.exports = { claimedPaths };
