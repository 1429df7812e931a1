import { timedSignal } from './abortSignals';
import { circuitScope } from './circuits/circuitScope';
import {
  acquireTransientServerCircuit,
  closeTransientServerCircuit,
  endCircuitProbe,
  openTransientServerCircuit,
} from './circuits/serverCircuits';
import { isRetryableStatus, networkFailure } from './networkFailure';
import { knownOnline } from './networkHealth';
import { isProofCurrent, type RequestProof } from './requestOwnership';
import { requestPolicy, type MobileFetchOptions, type RequestPolicy } from './requestPolicy';
import type { OwnedWebResponse } from './sending/ownedResponse';
import {
  nextRequestId,
  registerPendingRequest,
  removePendingRequest,
} from './sending/pendingRequests';
import { attemptRequest, type UnansweredRequest } from './sending/requestAttempts';
import { giveBackSafeReadSlot, takeSafeReadSlot } from './sending/safeReadSlots';

type RequestOutcome = OwnedWebResponse | UnansweredRequest;

/**
 * Carries one request for its owner: reads pass the circuit of their API area first. Every
 * failure comes back as a record.
 */
export async function mobileFetch(
  url: string,
  init: RequestInit,
  proof: RequestProof,
  options: MobileFetchOptions = {},
): Promise<RequestOutcome> {
  if (!isProofCurrent(proof)) return networkFailure('aborted');
  const method = (init.method ?? 'GET').toUpperCase();
  const policy = requestPolicy(method, options);
  const request = { ...init, method, headers: new Headers(init.headers) };
  if (!policy.usesCircuit) return carryRequest(url, request, proof, policy);

  const scope = circuitScope(url);
  const admission = acquireTransientServerCircuit(scope);
  if (!admission.allowed) {
    return { ...networkFailure('server', 503), retryAfterMs: admission.retryAfterMs };
  }
  const outcome = await carryRequest(url, request, proof, policy, (attempted) => {
    if (isServerTrouble(attempted)) openTransientServerCircuit(scope);
    else if (attempted.ok && admission.probe) closeTransientServerCircuit(scope);
  });
  if (admission.probe) endCircuitProbe(scope);
  return outcome;
}

function isServerTrouble(outcome: RequestOutcome): boolean {
  if (outcome.ok) return false;
  if (outcome.response) return isRetryableStatus(outcome.status);
  return outcome.failure === 'timeout' || outcome.failure === 'server';
}

/** `onAttempted` hears what the attempts came to, but not of a request that ended in a wait. */
async function carryRequest(
  url: string,
  init: RequestInit,
  proof: RequestProof,
  policy: RequestPolicy,
  onAttempted?: (outcome: RequestOutcome) => void,
): Promise<RequestOutcome> {
  const id = nextRequestId();
  const request = timedSignal(init.signal, policy.totalDeadlineMs, 'total_timeout');
  registerPendingRequest(id, { abort: request.abort, needsForeground: policy.needsForeground });
  let holdsSlot = false;
  try {
    if (policy.isRead) {
      await takeSafeReadSlot(request.signal);
      holdsSlot = true;
    }
    if (knownOnline() === false && !policy.allowsOfflineProbe) return networkFailure('offline');
    const outcome = await attemptRequest(url, init, proof, policy, request);
    onAttempted?.(outcome);
    return outcome;
  } catch {
    return networkFailure(request.timedOut() ? 'timeout' : 'aborted');
  } finally {
    removePendingRequest(id);
    request.release();
    if (holdsSlot) giveBackSafeReadSlot();
  }
}
