import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { Linking } from 'react-native';

import { keyValueStore } from '@/platform/keyValueStore';
import { mobileNetworkRuntime } from '@/runtime/network/mobileNetworkRuntime';
import { useAuth } from '@/session/AuthProvider';
import { library, permission, fakePushDevice } from '@/testing/fakePushDevice';
import { renderWithProviders } from '@/testing/renderWithProviders';
import { userAuth } from '@/testing/testAuth';

import { NotificationOptInCard } from './NotificationOptInCard';

jest.mock('@/runtime/network/webApiClient');
jest.mock('@/runtime/backend/currentSession');
jest.mock('@/session/AuthProvider');

const LEARNERS = "Don't miss your coach's response";
const COACHES = 'Stay ahead of new bookings';
const afterPayment = <NotificationOptInCard audience="student" dismissKey="payment" />;
const inWorkspace = <NotificationOptInCard audience="coach" compact dismissKey="workspace" />;

beforeEach(() => jest.mocked(useAuth).mockReturnValue(userAuth('ann')));

test('a permission granted in the settings enables push on the return to the app, even if another screen has closed', async () => {
  const server = await fakePushDevice({
    'GET notification-preferences': () => ({
      pushEnabled: true,
      registeredDeviceCount: server.sent('POST push-devices').length,
    }),
  });
  library.getPermissionsAsync.mockResolvedValue(permission(false, false));
  renderWithProviders(
    <>
      {inWorkspace}
      {afterPayment}
    </>,
  );
  await screen.findAllByRole('button', { name: 'Open settings' });
  screen.rerender(
    <>
      {inWorkspace}
      {null}
    </>,
  );
  await act(async () => fireEvent.press(screen.getByRole('button', { name: 'Open settings' })));
  expect(Linking.openSettings).toHaveBeenCalled();

  mobileNetworkRuntime.setForeground(false);
  library.getPermissionsAsync.mockResolvedValue(permission(true));
  mobileNetworkRuntime.setForeground(true);
  await waitFor(() => expect(screen.queryByText(COACHES)).toBeNull());
});

test('returning to the app does not enable push if it was already permitted, nor after "Not now"', async () => {
  const { sent } = await fakePushDevice();
  renderWithProviders(afterPayment);
  await screen.findByText(LEARNERS);
  const leaveAndReturn = async (granted: boolean) => {
    mobileNetworkRuntime.setForeground(false);
    library.getPermissionsAsync.mockResolvedValue(permission(granted));
    await act(async () => mobileNetworkRuntime.setForeground(true));
  };
  await leaveAndReturn(true);
  await leaveAndReturn(false);
  fireEvent.press(screen.getByText('Not now'));
  await leaveAndReturn(true);
  expect(sent('PATCH notification-preferences')).toEqual([]);
});

test('enabling push fails if the check afterwards does not confirm it', async () => {
  await fakePushDevice();
  renderWithProviders(afterPayment);
  await act(async () => undefined);
  fireEvent.press(screen.getByRole('button', { name: 'Enable notifications' }));
  await screen.findByText('Notifications could not be enabled. Please try again.');
  expect(screen.getByText(LEARNERS)).toBeTruthy();
});

test('"Not now" applies to one user and one place, and the card stays hidden if that cannot be read', async () => {
  await fakePushDevice();
  async function shownTo(userId: string) {
    jest.mocked(useAuth).mockReturnValue(userAuth(userId));
    renderWithProviders(
      <>
        {afterPayment}
        {inWorkspace}
      </>,
    );
    await act(async () => undefined);
    return [LEARNERS, COACHES].filter((title) => screen.queryByText(title));
  }
  await shownTo('ann');
  fireEvent.press(screen.getByText('Not now'));
  expect(screen.queryByText(LEARNERS)).toBeNull();
  expect(await shownTo('ann')).toEqual([COACHES]);
  expect(await shownTo('bob')).toEqual([LEARNERS, COACHES]);
  jest.spyOn(keyValueStore, 'getItem').mockRejectedValue(new Error('No storage'));
  expect(await shownTo('bob')).toEqual([]);
});
