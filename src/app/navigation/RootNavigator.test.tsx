import { act, fireEvent, screen } from '@testing-library/react-native';

import { rootNavigationRef } from '@/navigation/rootNavigation';
import { rememberSignInDestination } from '@/navigation/signInDestination';
import type { AuthContextValue } from '@/session/AuthProvider';
import { renderWithProviders } from '@/testing/renderWithProviders';
import { guestAuth, userAuth } from '@/testing/testAuth';

import { RootNavigator } from './RootNavigator';

jest.mock('@/platform/links', () => ({
  initialUrl: jest.fn(async () => 'tarnova://coaches/coach-1'),
  subscribeUrls: () => () => undefined,
}));

// These tests check only which pages are open.
jest.mock('./lazyScreens', () => {
  const screen = () => Object.assign(() => null, { prepare: async () => undefined });
  return new Proxy({}, { get: screen });
});
jest.mock('@/session/signIn/AuthScreen', () => ({ AuthScreen: () => null }));
jest.mock('@/notifications/useUnreadMessages', () => ({ useUnreadMessages: () => 0 }));

let mockAuth: AuthContextValue;
jest.mock('@/session/AuthProvider', () => ({ useAuth: () => mockAuth }));

const operations = { signOut: jest.fn(), retryRole: jest.fn(), completeStartup: jest.fn() };

const GUEST = { ...guestAuth, ...operations };
const learner = (name: string) => ({ ...userAuth(name), ...operations });

/** The names of the open screens in the focused stack. */
function openRoutes(): string[] {
  let state = rootNavigationRef.getRootState();
  let names: string[] = [];
  while (state) {
    names = state.routes.slice(0, state.index + 1).map(({ name }) => name);
    state = state.routes[state.index]?.state as typeof state;
  }
  return names;
}

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

const settle = () => act(() => jest.advanceTimersByTimeAsync(100));

async function start(auth: AuthContextValue, firstRoute: 'Main' | 'Auth' = 'Main') {
  mockAuth = auth;
  const { rerender } = renderWithProviders(<RootNavigator initialRouteName={firstRoute} />);
  await settle();
  return async (next: AuthContextValue) => {
    mockAuth = next;
    rerender(<RootNavigator initialRouteName={firstRoute} />);
    await settle();
  };
}

test('opens the launch link once, and the requested page after signing in', async () => {
  const switchTo = await start(GUEST);
  expect(openRoutes()).toEqual(['SearchEntry', 'CoachDetail']);
  expect(operations.completeStartup).toHaveBeenCalledTimes(1);

  const order = { screen: 'OrderDetail', params: { id: 'order-1' } } as const;
  rememberSignInDestination({ screen: 'Main', params: { screen: 'BookingsTab', params: order } });
  await switchTo(learner('ada'));
  expect(openRoutes()).toEqual(['OrdersList', 'OrderDetail']);

  await switchTo(GUEST);
  expect(openRoutes()).toEqual(['SearchEntry']);
  await switchTo(learner('bob'));
  expect(openRoutes()).toEqual(['SearchEntry']);
});

test('starts on the sign-in screen after a password recovery, and only once', async () => {
  const switchTo = await start(GUEST, 'Auth');
  expect(openRoutes()).toEqual(['Auth']);
  await switchTo(learner('ada'));
  expect(openRoutes()).toEqual(['SearchEntry']);
  await switchTo(GUEST);
  expect(openRoutes()).toEqual(['SearchEntry']);
});

test('lets an account that cannot be used sign out', async () => {
  await start({ ...learner('ada'), role: null, roleStatus: 'inactive' });
  fireEvent.press(screen.getByRole('button', { name: 'Try again' }));
  expect(operations.retryRole).toHaveBeenCalled();

  operations.signOut.mockReturnValue(new Promise(() => undefined));
  const signOut = screen.getByRole('button', { name: 'Sign out' });
  expect(screen.getByRole('button', { name: 'Contact support' })).toBeOnTheScreen();
  fireEvent.press(signOut);
  expect(operations.signOut).toHaveBeenCalled();
  expect(signOut).toBeBusy();
});
