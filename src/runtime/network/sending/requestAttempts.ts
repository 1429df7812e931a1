import { delay, timedSignal, untilAborted, type TimedSignal } from '../abortSignals';
import { waitForForeground } from '../foregroundWait';
import {
  classifyNetworkStatus,
  isRetryableStatus,
  networkFailure,
  type NetworkFailure,
  type NetworkFailureKind,
} from '../networkFailure';
import { knownOnline, recordOnline } from '../networkHealth';
import { isProofCurrent, type RequestProof } from '../requestOwnership';
import type { RequestPolicy } from '../requestPolicy';
import { ownedResponse, type OwnedWebResponse } from './ownedResponse';
import { backoffBeforeRetry, parseRetryAfter } from './retryTiming';
import { wholeResponse } from './wholeResponse';

/** What a request comes to when no response of it can be used. */
export type UnansweredRequest = NetworkFailure & { readonly response?: undefined };

/**
 * Sends the request until an attempt settles it. Fails only when the request's signal aborts
 * during a wait between attempts.
 */
export async function attemptRequest(
  url: string,
  init: RequestInit,
  proof: RequestProof,
  policy: RequestPolicy,
  request: TimedSignal,
): Promise<OwnedWebResponse | UnansweredRequest> {
  let retryAfterMs: number | undefined;
  for (let attempt = 0; ; attempt += 1) {
    if (attempt > 0) {
      await waitForForeground(request.signal);
      await delay(retryAfterMs ?? backoffBeforeRetry(attempt), request.signal);
    }
    if (!isProofCurrent(proof)) return networkFailure('aborted');

    const isLast = attempt >= policy.maxRetries;
    const answer = await sendOnce(url, init, policy, request.signal);
    if (typeof answer === 'string') {
      const failure = request.timedOut() ? 'timeout' : answer;
      if (isLast || request.timedOut() || failure === 'aborted') return networkFailure(failure);
      continue;
    }

    // An owner change that is already on its way still counts against this response.
    await Promise.resolve();
    if (!isProofCurrent(proof)) return networkFailure('aborted');
    const { ok, status, headers } = answer;
    retryAfterMs = parseRetryAfter(headers.get('retry-after'));
    if (ok) {
      recordOnline(true);
      return { ok, ...ownedResponse(answer, proof) };
    }
    if (isLast || !isRetryableStatus(status)) {
      const failure = networkFailure(classifyNetworkStatus(status), status);
      return { ...failure, retryAfterMs, ...ownedResponse(answer, proof) };
    }
  }
}

/** One attempt: its response, or the kind of failure when none came. */
async function sendOnce(
  url: string,
  init: RequestInit,
  policy: RequestPolicy,
  requestSignal: AbortSignal,
): Promise<Response | NetworkFailureKind> {
  const attempt = timedSignal(requestSignal, policy.attemptTimeoutMs, 'attempt_timeout');
  const { signal } = attempt;
  try {
    // A client that ignores its signal must not hold the request, and its slot, any longer.
    return await Promise.race([
      wholeResponse(policy.send(url, { ...init, signal })),
      untilAborted(signal),
    ]);
  } catch {
    if (attempt.timedOut()) return 'timeout';
    if (requestSignal.aborted) return 'aborted';
    return knownOnline() === false ? 'offline' : 'server';
  } finally {
    attempt.release();
  }
}
