import { untilAborted } from '../network/abortSignals';
import { knownOnline, untilOnline } from '../network/networkHealth';
import { wholeResponse } from '../network/sending/wholeResponse';
import { TimedSignal } from '../network/TimedSignal';
import { noteFailedRefresh } from './failedRefresh';
import { signInCallsSignal } from './signInCalls';
import { refreshRefusal, withoutServerClock } from './signInResponse';
import { forgetSignOut } from './storedSession';

const REQUEST_DEADLINE_MS = 30_000;
const SIGN_IN_SERVICE = '/auth/v1/';
const MAY_BRING_SESSION = /\/auth\/v1\/(token|verify|signup)\b/;

/**
 * The `fetch` of the backend client, with a deadline. The library itself has none: one token
 * refresh that hangs would block every request that needs the session, and signing out too.
 */
export const backendFetch: typeof fetch = async (input, init) => {
  const url = String(input);
  const isRefresh = url.endsWith('grant_type=refresh_token');
  const isCancellable = url.includes(SIGN_IN_SERVICE) && !isRefresh;
  const request = new TimedSignal(
    isCancellable ? signInCallsSignal() : init?.signal,
    REQUEST_DEADLINE_MS,
    'backend_timeout',
  );
  const { signal } = request;
  try {
    const complete = wholeResponse(input, init, signal);
    const response = await Promise.race([complete, untilAborted(signal)]);
    if (response.ok && MAY_BRING_SESSION.test(url)) {
      if (!isRefresh) await forgetSignOut();
      return await withoutServerClock(response);
    }
    if (response.ok || !isRefresh) return response;
    if (response.status !== 400) noteFailedRefresh();
    return refreshRefusal(response);
  } catch (error) {
    if (!isRefresh) throw error;
    noteFailedRefresh();
    // The library waits longer after each failed try and would sleep through the connection's
    // return. Failing only once the device is online again makes it retry at once.
    if (knownOnline() === false) await untilOnline(signal).catch(() => undefined);
    throw error;
  } finally {
    request.release();
  }
};
