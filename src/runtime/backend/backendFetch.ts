import { abortable, timedSignal, untilAborted } from '../network/abortSignals';
import { knownOnline, subscribeHealth } from '../network/networkHealth';
import { wholeResponse } from '../network/sending/wholeResponse';
import { noteFailedRefresh } from './failedRefresh';

const REQUEST_DEADLINE_MS = 30_000;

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
  const { signal, release } = timedSignal(init?.signal, REQUEST_DEADLINE_MS, 'backend_timeout');
  const isRefresh = String(input).endsWith('grant_type=refresh_token');
  try {
    const answer = wholeResponse(fetch(input, { ...init, signal }));
    const response = await Promise.race([answer, untilAborted(signal)]);
    if (isRefresh && response.status >= 500) noteFailedRefresh();
    return response;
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
