import { monotonicNow } from '@/platform/clock';
import { inTime } from '@/runtime/network/abortSignals';
import { knownOnline } from '@/runtime/network/networkHealth';
import type { ObservableState } from '@/runtime/ObservableState';
import { captureMobileError } from '@/runtime/telemetry/errorTelemetry';

import {
  lacksRoleResponse,
  loadStartupRoleSingleFlight,
  loadStartupRoleWithRetry,
  STARTUP_ROLE_DEADLINE_MS,
  startupSessionFingerprint,
} from '../startup/roleLoading';
import {
  clearStartupRolePreview,
  readStartupRolePreview,
  writeStartupRolePreview,
} from '../startup/rolePreview';
import { loadStartupIdentity, type StartupRoleResult } from '../startup/startupIdentityApi';
import type { StartupRun } from '../startup/StartupRun';
import { type AuthState, roleLoadEnded, roleLoadStarted } from './authState';

const PREVIEW_DEADLINE_MS = 50;

/**
 * Applies the result of a role request to the state, and stores a role that the server confirmed.
 */
export function applyRoleResult(
  state: ObservableState<AuthState>,
  userId: string,
  result: StartupRoleResult,
): void {
  state.change(roleLoadEnded(result, state.read().rolePreview));
  if (result.kind === 'ready') void writeStartupRolePreview(userId, result.role);
  else if (!lacksRoleResponse(result)) void clearStartupRolePreview();
}

function reportRoleLoad(run: StartupRun, { kind }: StartupRoleResult, startedAt: number): void {
  if (kind === 'ready') {
    void run.measure({ stage: 'role', outcome: 'success', startedAt });
    return;
  }
  const outcome = kind === 'timeout' ? 'timeout' : 'error';
  void run.measure({ stage: 'role', outcome, errorCode: 'ROLE_UNAVAILABLE', startedAt });
  if (kind === 'timeout') void captureMobileError('STARTUP_ROLE_TIMEOUT');
  if (kind === 'error') void captureMobileError('STARTUP_ROLE_UNAVAILABLE');
}

/**
 * Loads the signed-in user's role within a start-up run. The remembered role is only a preview
 * until the server responds; it is used when there is no response in time.
 */
export async function resolveRole(
  state: ObservableState<AuthState>,
  run: StartupRun,
  overtaken: AbortSignal,
  isPatient: boolean,
): Promise<void> {
  const { session } = state.read();
  if (!session) return;
  const userId = session.user.id;

  let startedAt = monotonicNow();
  const fingerprint = startupSessionFingerprint(session);
  void run.measure({ stage: 'fingerprint', outcome: 'success', startedAt });

  startedAt = monotonicNow();
  const waitMs = Math.min(PREVIEW_DEADLINE_MS, run.remaining());
  const preview = (await inTime(null, waitMs, () => readStartupRolePreview(userId))) ?? null;
  if (overtaken.aborted || run.signal.aborted) return;
  void run.measure({ stage: 'cache', outcome: 'success', startedAt });
  state.change(roleLoadStarted(preview));

  if (preview && knownOnline() === false) {
    state.change(roleLoadEnded({ kind: 'error' }, preview));
    return;
  }

  // The client may have refreshed the session since the previous attempt.
  const ask = (signal: AbortSignal) => loadStartupIdentity(state.read().session ?? session, signal);
  const askForStart = (signal: AbortSignal) => {
    // A remembered role lets the user in after one short attempt; it is checked again later.
    if (preview) return loadStartupRoleWithRetry(ask, signal, 1);
    // On a connection that is too slow for short attempts, one gets all the time.
    return isPatient ? ask(signal) : loadStartupRoleWithRetry(ask, signal);
  };
  startedAt = monotonicNow();
  const result = await loadStartupRoleSingleFlight(
    `${userId}:${fingerprint}`,
    askForStart,
    Math.min(STARTUP_ROLE_DEADLINE_MS, run.remaining()),
    run.signal,
  );
  if (overtaken.aborted) return;
  if (run.signal.aborted) {
    void run.measure({ stage: 'role', outcome: 'stale', startedAt });
    return;
  }
  reportRoleLoad(run, result, startedAt);
  applyRoleResult(state, userId, result);
}
