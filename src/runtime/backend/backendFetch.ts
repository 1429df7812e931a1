import { abortable, timedSignal, untilAborted } from '../network/abortSignals';
import { knownOnline, subscribeHealth } from '../network/networkHealth';
import { wholeResponse } from '../network/sending/wholeResponse';
import { noteFailedRefresh } from './failedRefresh';
import { signInCallsSignal } from './signInCalls';
import { refreshRefusal, withoutServerClock } from './signInResponse';

const REQUEST_DEADLINE_MS = 30_000;
const SIGN_IN_SERVICE = '/auth/v1/';
const MAY_BRING_SESSION = /\/auth\/v1\/(token|verify|signup)\b/;

function untilOnline(signal: AbortSignal): Promise<void> {
  let end = () => {};
  return abortable(signal, (done) => {
    end = subscribeHealth(({ online }) => online && done());
    return end;
  }).finally(() => end());
}

/**
 * What the backend client sends with. The library itself would wait for ever: one refresh of the
 * token that hangs would then hold up every request that needs the session, and a sign-out too.
 */
export const backendFetch: typeof fetch = async (input, init) => {
  const url = String(input);
  const isRefresh = url.endsWith('grant_type=refresh_token');
  const endsWithOthers = url.includes(SIGN_IN_SERVICE) && !isRefresh;
  const { signal, release } = timedSignal(
    endsWithOthers ? signInCallsSignal() : init?.signal,
    REQUEST_DEADLINE_MS,
    'backend_timeout',
  );
  try {
    const whole = wholeResponse(fetch(input, { ...init, signal }));
    const response = await Promise.race([whole, untilAborted(signal)]);
    if (response.ok)
      return MAY_BRING_SESSION.test(url) ? await withoutServerClock(response) : response;
    if (!isRefresh) return response;
    if (response.status !== 400) noteFailedRefresh();
    return refreshRefusal(response);
  } catch (error) {
    if (!isRefresh) throw error;
    noteFailedRefresh();
    // The library pauses ever longer between its tries, and would sleep through the connection's
    // return. Told of the failure only then, it tries again at once.
    if (knownOnline() === false) await untilOnline(signal).catch(() => undefined);
    throw error;
  } finally {
    release();
  }
};
