import type * as Fetching from '@/runtime/network/mobileFetch';
import type * as Runtime from '@/runtime/network/mobileNetworkRuntime';
import type * as Ownership from '@/runtime/network/requestOwnership';
import type * as Client from '@/runtime/network/webApiClient';

/**
 * Returns new instances of the network modules, as after a start of the app: in the foreground and
 * signed out.
 */
export function freshNetwork() {
  jest.resetModules();
  return {
    ...jest.requireActual<typeof Runtime>('@/runtime/network/mobileNetworkRuntime'),
    ...jest.requireActual<typeof Ownership>('@/runtime/network/requestOwnership'),
    ...jest.requireActual<typeof Fetching>('@/runtime/network/mobileFetch'),
    ...jest.requireActual<typeof Client>('@/runtime/network/webApiClient'),
  };
}

export function testSession(userId: string, token = `token-of-${userId}`) {
  return { access_token: token, refresh_token: `refresh-${token}`, user: { id: userId } };
}
