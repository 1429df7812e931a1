import { createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import { type InitialState, NavigationContainer, usePreventRemove } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, render } from '@testing-library/react-native';
import { useEffect } from 'react';

import {
  followIncomingLinks,
  followWaitingLinkLater,
  forgetWaitingLink,
  stateOfLink,
  waitingLink,
} from './incomingLinks';
import { linking } from './linking';
import {
  navigateToAuth,
  openTabPage,
  replaceWithAuth,
  resetCompletedBookingSearchHistory,
  rootNavigationRef,
} from './rootNavigation';
import type { MainTabParamList, RootStackParamList, TabStacks } from './routes';
import {
  forgetSignInDestination,
  rememberSignInDestination,
  takeSignInDestination,
} from './signInDestination';

let mockOpenLink: (url: string) => void;
jest.mock('@/platform/links', () => ({
  renewInitialUrl: () => undefined,
  initialUrl: async () => 'tarnova://coaches/a',
  subscribeUrls: (listener: typeof mockOpenLink) => {
    mockOpenLink = listener;
    return () => undefined;
  },
}));

const Root = createNativeStackNavigator<RootStackParamList>();
const Tabs = createBottomTabNavigator<MainTabParamList>();
const Search = createNativeStackNavigator<TabStacks['SearchTab']>();
const Bookings = createNativeStackNavigator<TabStacks['BookingsTab']>();

const Page = () => null;

const orderRedirect = {
  screen: 'Main',
  params: { screen: 'BookingsTab', params: { screen: 'OrderDetail', params: { id: 'a' } } },
} as const;

/** A page that needs a signed-in user, opened by a guest. */
const GuardedPage = () => {
  useEffect(() => replaceWithAuth(orderRedirect), []);
  return null;
};

const onBlocked = jest.fn();

/** A form with unsaved changes. */
const UnsavedPage = () => {
  usePreventRemove(true, ({ data }) => onBlocked(data.action));
  return null;
};

const SearchStack = () => (
  <Search.Navigator>
    <Search.Screen name="SearchEntry" component={Page} />
    <Search.Screen name="CoachDetail" component={Page} />
    <Search.Screen name="BookingWizard" component={Page} />
  </Search.Navigator>
);

const BookingsStack = () => (
  <Bookings.Navigator>
    <Bookings.Screen name="OrdersList" component={Page} />
    <Bookings.Screen name="OrderDetail" component={Page} />
    <Bookings.Screen name="Review" component={Page} />
    <Bookings.Screen name="PaymentReturn" component={UnsavedPage} />
    <Bookings.Screen name="OrderSuccess" component={GuardedPage} />
  </Bookings.Navigator>
);

const MainTabs = () => (
  <Tabs.Navigator>
    <Tabs.Screen name="SearchTab" component={SearchStack} />
    <Tabs.Screen name="BookingsTab" component={BookingsStack} />
  </Tabs.Navigator>
);

/** Renders a part of the app's navigation, with empty pages. */
function open(initialState: InitialState = { routes: [{ name: 'Main' }] }) {
  return render(
    <NavigationContainer ref={rootNavigationRef} linking={linking} initialState={initialState}>
      <Root.Navigator>
        <Root.Screen name="Main" component={MainTabs} />
        <Root.Screen name="Auth" component={Page} />
      </Root.Navigator>
    </NavigationContainer>,
  );
}

/** The open pages from the root to the focused one, with the screen names of each level. */
function openPages() {
  const names = (state: InitialState | undefined): string[] => {
    if (!state) return [];
    const { index = 0, routes } = state;
    const level = 'routeNames' in state && state.type === 'tab' ? [routes[index]] : routes;
    return [level.map((route) => route?.name).join(', '), ...names(routes[index]?.state)];
  };
  return names(rootNavigationRef.getRootState()).join(' > ');
}

const order = (id: string) =>
  ({ tab: 'BookingsTab', screen: 'OrderDetail', params: { id } }) as const;

const review = { tab: 'BookingsTab', screen: 'Review', params: { id: 'a' } } as const;

describe('a page opened from elsewhere', () => {
  it('opens above the first screen of its tab', () => {
    open();
    act(() => openTabPage(order('a')));
    expect(openPages()).toBe('Main > BookingsTab > OrdersList, OrderDetail');
    act(() => rootNavigationRef.goBack());
    expect(openPages()).toBe('Main > BookingsTab > OrdersList');
  });

  it('keeps the pages below it, and returns to the first screen', () => {
    open();
    act(() => openTabPage(order('a')));
    act(() => openTabPage(review));
    act(() => openTabPage(order('b')));
    expect(openPages()).toBe('Main > BookingsTab > OrdersList, OrderDetail, Review, OrderDetail');
    act(() => openTabPage({ tab: 'BookingsTab', screen: 'OrdersList' }));
    expect(openPages()).toBe('Main > BookingsTab > OrdersList');
  });

  it.each([
    ['its own tab', () => undefined],
    ['another tab', () => openTabPage({ tab: 'SearchTab', screen: 'SearchEntry' })],
    ['a page that covers the tabs', () => navigateToAuth({ screen: 'Main' })],
  ])('is blocked by unsaved changes, which are shown from %s', (_, moveOn) => {
    onBlocked.mockClear();
    open();
    const params = { orderId: 'a' };
    act(() => openTabPage({ tab: 'BookingsTab', screen: 'PaymentReturn', params }));
    act(moveOn);
    act(() => openTabPage({ tab: 'BookingsTab', screen: 'OrdersList' }));
    expect(openPages()).toBe('Main > BookingsTab > OrdersList, PaymentReturn');
    expect(onBlocked).toHaveBeenCalledTimes(1);

    act(() => rootNavigationRef.dispatch(onBlocked.mock.calls[0][0]));
    expect(openPages()).toBe('Main > BookingsTab > OrdersList');
  });

  it('replaces a page that covers the tabs', () => {
    open();
    act(() => navigateToAuth({ screen: 'Main' }));
    expect(openPages()).toBe('Main, Auth');
    act(() => openTabPage(order('a')));
    expect(openPages()).toBe('Main > BookingsTab > OrdersList, OrderDetail');
  });
});

test('a paid booking is removed from the search tab, if the tab was ever shown', () => {
  expect(resetCompletedBookingSearchHistory()).toBe(false);
  open(stateOfLink('tarnova://orders/a'));
  expect(resetCompletedBookingSearchHistory()).toBe(false);

  act(() => openTabPage({ tab: 'SearchTab', screen: 'CoachDetail', params: { id: 'a' } }));
  act(() => openTabPage({ tab: 'SearchTab', screen: 'BookingWizard' }));
  expect(openPages()).toBe('Main > SearchTab > SearchEntry, CoachDetail, BookingWizard');
  act(() => void expect(resetCompletedBookingSearchHistory()).toBe(true));
  expect(openPages()).toBe('Main > SearchTab > SearchEntry');
});

describe('the destination after sign-in', () => {
  it("is passed once from the guest's navigation container to the next one", () => {
    const guest = open(stateOfLink('tarnova://orders/a/success'));
    expect(openPages()).toBe('Auth');
    rememberSignInDestination(orderRedirect);
    guest.unmount();

    open(takeSignInDestination());
    expect(openPages()).toBe('Main > BookingsTab > OrdersList, OrderDetail');
    expect(rootNavigationRef.getCurrentRoute()?.params).toEqual({ id: 'a' });
    expect(takeSignInDestination()).toBeUndefined();
  });

  it('has the coach below a booking', () => {
    const target = { screen: 'BookingWizard', params: { coachId: 'a' } } as const;
    rememberSignInDestination({ screen: 'Main', params: { screen: 'SearchTab', params: target } });
    open(takeSignInDestination());
    expect(openPages()).toBe('Main > SearchTab > SearchEntry, CoachDetail, BookingWizard');
  });

  it('is the first page after a plain sign-in, and forgotten after a failed one', () => {
    rememberSignInDestination({ screen: 'Main' });
    open(takeSignInDestination());
    expect(openPages()).toBe('Main > SearchTab > SearchEntry');

    rememberSignInDestination(orderRedirect);
    forgetSignInDestination();
    expect(takeSignInDestination()).toBeUndefined();
  });
});

describe('links', () => {
  it('open once: a launch link in the first container, and a link between two containers in the next', async () => {
    const stop = followIncomingLinks();
    const launchLink = (await waitingLink()) ?? '';
    forgetWaitingLink();
    const first = open(stateOfLink(launchLink));
    expect(openPages()).toBe('Main > SearchTab > SearchEntry, CoachDetail');
    expect(await waitingLink()).toBeNull();

    act(() => mockOpenLink('tarnova://orders/a/review'));
    expect(openPages()).toBe('Main > BookingsTab > OrdersList, Review');
    act(() => mockOpenLink('tarnova://auth/recovery'));
    expect(openPages()).toBe('Main > BookingsTab > OrdersList, Review');
    expect(await waitingLink()).toBeNull();

    first.unmount();
    mockOpenLink('tarnova://orders/b');
    const next = open();
    expect(openPages()).toBe('Main > BookingsTab > OrdersList, OrderDetail');
    next.unmount();
    open();
    expect(openPages()).toBe('Main > SearchTab > SearchEntry');
    stop();
  });

  it('are followed even if the launch link is known late', async () => {
    const stop = followIncomingLinks();
    followWaitingLinkLater();
    open();
    expect(openPages()).toBe('Main > SearchTab > SearchEntry');
    await act(async () => undefined);
    expect(openPages()).toBe('Main > SearchTab > SearchEntry, CoachDetail');
    expect(await waitingLink()).toBeNull();
    stop();
  });
});
