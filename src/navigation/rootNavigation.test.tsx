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

const toOrder = {
  screen: 'Main',
  params: { screen: 'BookingsTab', params: { screen: 'OrderDetail', params: { id: 'a' } } },
} as const;

/** Stands for a page that needs a signed-in user, and is opened by a guest. */
const GuardedPage = () => {
  useEffect(() => replaceWithAuth(toOrder), []);
  return null;
};

const onHeldBack = jest.fn();

/** Stands for a form with unsaved changes. */
const UnsavedPage = () => {
  usePreventRemove(true, ({ data }) => onHeldBack(data.action));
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

/** A part of the app's tree, with empty pages. */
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

/** The open pages from the root to the focused one, each level as the names of its stack. */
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
  it('stands above the first screen of its tab', () => {
    open();
    act(() => openTabPage(order('a')));
    expect(openPages()).toBe('Main > BookingsTab > OrdersList, OrderDetail');
    act(() => rootNavigationRef.goBack());
    expect(openPages()).toBe('Main > BookingsTab > OrdersList');
  });

  it('leaves what its user has begun beneath it, and returns to a first screen', () => {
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
    ['a page over the tabs', () => navigateToAuth({ screen: 'Main' })],
  ])('is held back by unsaved changes, which come up from %s', (_, moveOn) => {
    onHeldBack.mockClear();
    open();
    const params = { orderId: 'a' };
    act(() => openTabPage({ tab: 'BookingsTab', screen: 'PaymentReturn', params }));
    act(moveOn);
    act(() => openTabPage({ tab: 'BookingsTab', screen: 'OrdersList' }));
    expect(openPages()).toBe('Main > BookingsTab > OrdersList, PaymentReturn');
    expect(onHeldBack).toHaveBeenCalledTimes(1);

    act(() => rootNavigationRef.dispatch(onHeldBack.mock.calls[0][0]));
    expect(openPages()).toBe('Main > BookingsTab > OrdersList');
  });

  it('takes the place of what lies over the tabs', () => {
    open();
    act(() => navigateToAuth({ screen: 'Main' }));
    expect(openPages()).toBe('Main, Auth');
    act(() => openTabPage(order('a')));
    expect(openPages()).toBe('Main > BookingsTab > OrdersList, OrderDetail');
  });
});

test('a paid booking leaves the search tab, if that was ever shown', () => {
  expect(resetCompletedBookingSearchHistory()).toBe(false);
  open(stateOfLink('tarnova://orders/a'));
  expect(resetCompletedBookingSearchHistory()).toBe(false);

  act(() => openTabPage({ tab: 'SearchTab', screen: 'CoachDetail', params: { id: 'a' } }));
  act(() => openTabPage({ tab: 'SearchTab', screen: 'BookingWizard' }));
  expect(openPages()).toBe('Main > SearchTab > SearchEntry, CoachDetail, BookingWizard');
  act(() => void expect(resetCompletedBookingSearchHistory()).toBe(true));
  expect(openPages()).toBe('Main > SearchTab > SearchEntry');
});

describe('the way back after sign-in', () => {
  it("leads once from the guest's container into the next one", () => {
    const guest = open(stateOfLink('tarnova://orders/a/success'));
    expect(openPages()).toBe('Auth');
    rememberSignInDestination(toOrder);
    guest.unmount();

    open(takeSignInDestination());
    expect(openPages()).toBe('Main > BookingsTab > OrdersList, OrderDetail');
    expect(rootNavigationRef.getCurrentRoute()?.params).toEqual({ id: 'a' });
    expect(takeSignInDestination()).toBeUndefined();
  });

  it('leaves the coach below a booking', () => {
    const target = { screen: 'BookingWizard', params: { coachId: 'a' } } as const;
    rememberSignInDestination({ screen: 'Main', params: { screen: 'SearchTab', params: target } });
    open(takeSignInDestination());
    expect(openPages()).toBe('Main > SearchTab > SearchEntry, CoachDetail, BookingWizard');
  });

  it('is the first page for a sign-in that nothing asked for, and none after a failed one', () => {
    rememberSignInDestination({ screen: 'Main' });
    open(takeSignInDestination());
    expect(openPages()).toBe('Main > SearchTab > SearchEntry');

    rememberSignInDestination(toOrder);
    forgetSignInDestination();
    expect(takeSignInDestination()).toBeUndefined();
  });
});

describe('links', () => {
  it('that launched the app opens the first container only; one between two waits for the next', async () => {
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

  it('that launched the app, but is known late, is followed once it is', async () => {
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
