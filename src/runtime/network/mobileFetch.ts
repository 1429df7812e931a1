import { circuitScope } from './circuits/circuitScope';
import {
  acquireTransientServerCircuit,
  closeTransientServerCircuit,
  endCircuitProbe,
  openTransientServerCircuit,
} from './circuits/serverCircuits';
import { isRetryableStatus, networkFailure } from './networkFailure';
import { refusesRequests } from './networkHealth';
import { isProofCurrent, type RequestProof } from './requestOwnership';
import { requestPolicy, type MobileFetchOptions, type RequestPolicy } from './requestPolicy';
import {
  nextRequestId,
  registerPendingRequest,
  removePendingRequest,
} from './sending/pendingRequests';
import { attemptRequest, type RequestOutcome } from './sending/requestAttempts';
import { releaseSafeReadSlot, takeSafeReadSlot } from './sending/safeReadSlots';
import { TimedSignal } from './TimedSignal';

/** Sends one request for its owner. Failures are returned, never thrown. */
export async function mobileFetch(
  url: string,
  init: RequestInit,
  ownerProof: RequestProof,
  options: MobileFetchOptions = {},
): Promise<RequestOutcome> {
  if (!isProofCurrent(ownerProof)) return networkFailure('aborted');
  const method = (init.method ?? 'GET').toUpperCase();
  const policy = requestPolicy(method, options);
  const proof = policy.needsForeground
    ? ownerProof
    : { ...ownerProof, lifecycleGeneration: undefined };
  const id = nextRequestId();
  const request = new TimedSignal(init.signal, policy.totalDeadlineMs, 'total_timeout');
  registerPendingRequest(id, {
    abort: (reason) => request.abort(reason),
    needsForeground: policy.needsForeground,
  });
  const send = () =>
    sendInSlot(
      url,
      { ...init, method, headers: new Headers(init.headers) },
      proof,
      policy,
      request,
    );
  try {
    return await (policy.usesCircuit
      ? sendThroughCircuit(circuitScope(url), request, send)
      : send());
  } catch {
    return networkFailure(request.timedOut() ? 'timeout' : 'aborted');
  } finally {
    removePendingRequest(id);
    request.release();
  }
}

/** Rejects when the request ends during a wait, which says nothing about the server. */
async function sendThroughCircuit(
  scope: string,
  { signal }: TimedSignal,
  send: () => Promise<RequestOutcome>,
): Promise<RequestOutcome> {
  const admission = await acquireTransientServerCircuit(scope, signal);
  if (!admission.allowed) {
    return { ...networkFailure('rate_limited', 429), retryAfterMs: admission.retryAfterMs };
  }
  try {
    const outcome = await send();
    if (isServerTrouble(outcome)) openTransientServerCircuit(scope, isRateLimited(outcome));
    else if (outcome.ok && admission.probe) closeTransientServerCircuit(scope);
    return outcome;
  } finally {
    if (admission.probe) endCircuitProbe(scope);
  }
}

function isServerTrouble(outcome: RequestOutcome): boolean {
  if (outcome.ok) return false;
  if (outcome.text !== undefined) return isRetryableStatus(outcome.status);
  return outcome.failure === 'timeout' || outcome.failure === 'server';
}

function isRateLimited(outcome: RequestOutcome): boolean {
  return !outcome.ok && outcome.failure === 'rate_limited';
}

/** Limits how many reads run at the same time. */
async function sendInSlot(
  url: string,
  init: RequestInit,
  proof: RequestProof,
  policy: RequestPolicy,
  request: TimedSignal,
): Promise<RequestOutcome> {
  if (policy.isRead) await takeSafeReadSlot(request.signal);
  try {
    if (!policy.allowsOfflineProbe && refusesRequests()) return networkFailure('offline');
    return await attemptRequest(url, init, proof, policy, request);
  } finally {
    if (policy.isRead) releaseSafeReadSlot();
  }
}
