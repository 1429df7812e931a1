// The paths of the web site that open in the app: those in the link table of
// src/navigation/linking.ts, and the password recovery link. A test compares the two lists. All
// other paths, such as the home page, the download and the checkout, open in the browser.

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

/** Each of these is followed by an id. */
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
