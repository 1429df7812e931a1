import {
  findFocusedRoute,
  getPathFromState,
  getStateFromPath,
  type LinkingOptions,
} from '@react-navigation/native';

import { oneOf } from '@/domain/fields';
import { parseUrl } from '@/domain/parseUrl';
import { SITE_ORIGIN } from '@/runtime/config/siteOrigin';

import { queryNamesOf } from './linkParameters';
import { rootNavigationRef } from './rootNavigation';
import { FIRST_SCREENS, type RootStackParamList, TABS } from './routes';
import { parseSearchLink, stringifySearchLink } from './searchRouteParams';
import type { AnyTabPage } from './tabPages';

/** Android opens a path in the app only if config/claimedPaths.js lists it, too. */
const config = {
  screens: {
    Main: {
      screens: {
        CoachWorkspaceTab: { path: 'coach/workspace', screens: { CoachWorkspaceHome: '' } },
        CoachScheduleTab: 'coach/schedule',
        SearchTab: {
          initialRouteName: FIRST_SCREENS.SearchTab,
          screens: {
            SearchEntry: '',
            SearchResults: {
              path: 'search',
              parse: parseSearchLink,
              stringify: stringifySearchLink,
            },
            CoachDetail: 'coaches/:id',
            BookingWizard: 'booking/:coachId?',
          },
        },
        SavedTab: {
          initialRouteName: FIRST_SCREENS.SavedTab,
          screens: {
            SavedList: { path: 'saved', alias: ['account/wishlist'] },
            CoachDetail: 'saved/coaches/:id',
            BookingWizard: 'saved/booking/:coachId?',
          },
        },
        MessagesTab: {
          initialRouteName: FIRST_SCREENS.MessagesTab,
          screens: {
            ThreadList: { path: 'app/messages', alias: ['messages'] },
            ThreadDetail: { path: 'app/messages/:id', alias: ['messages/:id'] },
          },
        },
        BookingsTab: {
          initialRouteName: FIRST_SCREENS.BookingsTab,
          screens: {
            OrdersList: { path: 'app/orders', alias: ['orders'] },
            Review: { path: 'app/orders/:id/review', alias: ['orders/:id/review'] },
            OrderSuccess: 'orders/:orderId/success',
            OrderDetail: { path: 'app/orders/:id', alias: ['orders/:id'] },
            PaymentReturn: { path: 'app/payment/return', alias: ['pay/return'] },
          },
        },
        AccountTab: {
          initialRouteName: FIRST_SCREENS.AccountTab,
          screens: {
            ProfileDashboard: { path: 'app/account', alias: ['account'] },
            Language: 'account/language',
            Currency: 'account/currency',
            Settings: 'account/settings',
            AboutTarnova: 'account/about',
            LegalHub: 'account/legal',
            Points: { path: 'app/account/points', alias: ['account/points'] },
            Invite: { path: 'app/invite', alias: ['account/invite'] },
            NotificationCenter: {
              path: 'app/account/notifications',
              alias: ['account/notifications'],
            },
            NotificationDetail: 'app/account/notifications/detail',
            CoachOnboarding: {
              path: 'app/coach/onboarding',
              alias: ['account/coach/onboarding'],
            },
            CoachDashboard: 'account/coach/dashboard',
            CoachAvailability: 'account/coach/availability',
            CoachPricing: 'account/coach/pricing',
            CoachOrders: 'account/coach/orders',
            CoachWallet: { path: 'app/coach/wallet', alias: ['account/coach/wallet'] },
            CoachReviews: 'account/coach/reviews',
            CoachProfileManagement: 'account/coach/profile',
          },
        },
      },
    },
  },
} satisfies LinkingOptions<RootStackParamList>['config'];

type QueryValues = [key: string, value: string][];

function rewriteQuery(path: string, rewrite: (values: QueryValues) => QueryValues): string {
  const [place = '', query] = path.split(/\?(.*)/s);
  const values = rewrite([...new URLSearchParams(query)]);
  return values.length > 0 ? `${place}?${new URLSearchParams(values)}` : place;
}

/**
 * The library writes nested objects in a screen's parameters as "[object Object]", so they are
 * removed.
 */
function withoutRecords(path: string): string {
  return rewriteQuery(path, (values) => values.filter(([, value]) => value !== String({})));
}

/**
 * A booking link may name the coach in its query, but the library reads path parameters only from
 * the path.
 */
function withCoachInPath(path: string): string {
  return path.replace(/^(\/?(?:saved\/)?booking)\/?\?(?:.*&)?coachId=([^&]+).*$/, '$1/$2');
}

function stateOfPath(link: string) {
  const path = withCoachInPath(link);
  const read = (known: string) => getStateFromPath<RootStackParamList>(known, config);
  const place = read(rewriteQuery(path, () => []));
  if (!place) return undefined;
  const screen = findFocusedRoute(place)?.name;
  // Anybody can create a link, and this page would show its text as if it came from Tarnova.
  if (screen === 'NotificationDetail') return read('app/account/notifications');
  const names = queryNamesOf(screen);
  // A repeated key would reach its screen as an array, so only the last value is used.
  return read(
    rewriteQuery(path, (values) => [...new Map(values)].filter(([key]) => names.includes(key))),
  );
}

const PREFIXES = ['tarnova://', `${SITE_ORIGIN}/`];

/** Returns the page that a link opens, or undefined if it is not one of the app's links. */
export function pageOfLink(link: string): AnyTabPage | undefined {
  const { href = '' } = parseUrl(link) ?? {};
  const prefix = PREFIXES.find((known) => href.startsWith(known));
  if (prefix === undefined) return undefined;
  const [path = ''] = href.slice(prefix.length).split('#');
  const tabRoute = stateOfPath(path)?.routes[0]?.state?.routes[0];
  const tab = oneOf(TABS, tabRoute?.name);
  const page = tabRoute?.state?.routes.at(-1);
  return tab && { tab, screen: page?.name, params: page?.params };
}

/**
 * The configuration of the navigation container, which uses it to write the browser's URL and to
 * read it when the user goes back. Incoming links are handled by incomingLinks.ts instead.
 */
export const linking: LinkingOptions<RootStackParamList> = {
  prefixes: PREFIXES,
  config,
  getInitialURL: () => null,
  subscribe: () => () => undefined,
  // A new container gets its initial state, so parsing the URL would only cost time.
  getStateFromPath: (path) => (rootNavigationRef.isReady() ? stateOfPath(path) : undefined),
  getPathFromState: (state, options) => withoutRecords(getPathFromState(state, options)),
};
