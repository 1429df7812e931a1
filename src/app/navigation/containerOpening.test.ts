import { followWaitingLinkLater, stateOfLink, waitingLink } from '@/navigation/incomingLinks';
import { readNavigationRestore } from '@/navigation/restore/navigationRestore';
import { buildSafeInitialState } from '@/navigation/tabPages';
import { hasPendingPushNavigation } from '@/notifications/pushNotifications';

import { findContainerOpening } from './containerOpening';

jest.mock('@/navigation/incomingLinks', () => ({
  ...jest.requireActual<object>('@/navigation/incomingLinks'),
  waitingLink: jest.fn(),
  followWaitingLinkLater: jest.fn(),
}));
jest.mock('@/notifications/pushNotifications', () => ({ hasPendingPushNavigation: jest.fn() }));
jest.mock('@/navigation/restore/navigationRestore', () => ({
  ...jest.requireActual<object>('@/navigation/restore/navigationRestore'),
  readNavigationRestore: jest.fn(),
}));

const GUEST = { userId: null, role: null, sessionIdentifier: null, appVersion: '1.0.0' };
const LAST_PAGE = buildSafeInitialState({ tab: 'SearchTab', screen: 'SearchResults' });
const TABS = { routes: [{ name: 'Main' }] };
const SIGN_IN = { routes: [{ name: 'Auth' }] };
const COACH = 'tarnova://coaches/coach-1';
const ABOUT = 'tarnova://account/about';
const never = new Promise<never>(() => undefined);

beforeEach(() => {
  jest.useFakeTimers();
  jest.mocked(waitingLink).mockResolvedValue(null);
  jest.mocked(hasPendingPushNavigation).mockResolvedValue(false);
  jest.mocked(readNavigationRestore).mockResolvedValue(LAST_PAGE);
});

afterEach(() => jest.useRealTimers());

async function open(firstRoute: 'Main' | 'Auth' = 'Main') {
  const opening = findContainerOpening(GUEST, firstRoute);
  await jest.advanceTimersByTimeAsync(4_500);
  return opening;
}

test("opens the user's last page, unless a link or a notification takes precedence", async () => {
  expect((await open()).initialState).toEqual(LAST_PAGE);
  expect((await open('Auth')).initialState).toEqual(SIGN_IN);

  jest.mocked(waitingLink).mockResolvedValue(COACH);
  expect((await open()).initialState).toEqual(stateOfLink(COACH));
  jest.mocked(waitingLink).mockResolvedValue(ABOUT);
  expect((await open()).initialState).toEqual(LAST_PAGE);
  jest.mocked(readNavigationRestore).mockResolvedValue(undefined);
  expect((await open()).initialState).toEqual(stateOfLink(ABOUT));

  jest.mocked(waitingLink).mockResolvedValue(null);
  jest.mocked(readNavigationRestore).mockResolvedValue(LAST_PAGE);
  jest.mocked(hasPendingPushNavigation).mockResolvedValue(true);
  expect((await open()).initialState).toEqual(TABS);
});

test('opens the tabs when the device does not respond, and stores no pages after a failure', async () => {
  jest.mocked(readNavigationRestore).mockReturnValue(never);
  expect(await open()).toEqual({ initialState: TABS, isRecorded: true });

  jest.mocked(hasPendingPushNavigation).mockReturnValue(never);
  jest.mocked(waitingLink).mockReturnValue(never);
  expect(followWaitingLinkLater).not.toHaveBeenCalled();
  expect(await open()).toEqual({ initialState: TABS, isRecorded: true });
  expect(followWaitingLinkLater).toHaveBeenCalled();

  jest.mocked(hasPendingPushNavigation).mockRejectedValue(new Error('No notifications'));
  expect(await open()).toEqual({ initialState: TABS, isRecorded: false });
});
