import AsyncStorage from '@react-native-async-storage/async-storage';
import * as Notifications from 'expo-notifications';

import { currentSession, requireSession } from '@/runtime/backend/currentSession';
import { fetchWebApi, type WebApiResult } from '@/runtime/network/webApiClient';

import { userAuth } from './testAuth';

/** The fake push library from `device.ts`. */
export const library = jest.mocked(Notifications);

export function permission(granted: boolean, canAskAgain = true) {
  return { granted, canAskAgain, status: 'denied' } as Notifications.NotificationPermissionsStatus;
}

export function signInAs(userId: string): void {
  const { session } = userAuth(userId);
  jest.mocked(currentSession).mockResolvedValue(session);
  if (session) jest.mocked(requireSession).mockResolvedValue({ ok: true, session });
}

/**
 * Returns the data of a response, or throws an error whose message is the code of a failed request.
 */
type Respond = (body: Record<string, unknown>) => unknown;

/**
 * Simulates a phone where "ann" has allowed notifications, and a web API whose responses are chosen
 * by the method and the last part of the path. The test must mock `webApiClient` and
 * `currentSession`. Returns the calls.
 */
export async function fakePushDevice(responses: Record<string, Respond> = {}) {
  jest.clearAllMocks();
  await AsyncStorage.clear();
  signInAs('ann');
  library.getPermissionsAsync.mockResolvedValue(permission(true));
  library.getExpoPushTokenAsync.mockResolvedValue({ type: 'expo', data: 'token' });
  library.getLastNotificationResponse.mockReturnValue(null);

  const calls: { name: string; query: string | undefined; body: unknown }[] = [];
  jest.mocked(fetchWebApi).mockImplementation(async (url, { method = 'GET', body } = {}) => {
    const [path = '', query] = url.split('?');
    const call = {
      name: `${method} ${path.split('/').at(-1)}`,
      query,
      body: JSON.parse(String(body ?? '{}')),
    };
    calls.push(call);
    try {
      return {
        ok: true,
        data: { ok: true, data: (await responses[call.name]?.(call.body)) ?? {} },
      };
    } catch (thrown) {
      return { ok: false, status: 0, error: (thrown as Error).message } as WebApiResult;
    }
  });
  return { responses, sent: (name: string) => calls.filter((call) => call.name === name), calls };
}

export const lost = () => Promise.reject(new Error('network_offline'));

/** A promise that the test resolves with `arrive`. */
export function later<Value = unknown>() {
  let arrive: (value: Value) => void = () => undefined;
  const promise = new Promise<Value>((resolve) => (arrive = resolve));
  return { promise, arrive };
}
