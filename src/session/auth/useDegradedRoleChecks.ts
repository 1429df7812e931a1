import type { Session } from '@supabase/supabase-js';
import { type RefObject, useEffect, useRef } from 'react';

import { delay } from '@/runtime/network/abortSignals';
import { untilOnline } from '@/runtime/network/networkHealth';
import { type ObservableState, useObservableState } from '@/runtime/ObservableState';

import { lacksRoleResponse } from '../startup/roleLoading';
import { loadStartupIdentity } from '../startup/startupIdentityApi';
import type { AuthState } from './authState';
import { applyRoleResult } from './roleResolution';

const WAITS_MS = [5_000, 30_000, 120_000];

/**
 * Waits and asks the server until it responds, starting at the given check. Rejects when aborted.
 */
async function checkRole(
  state: ObservableState<AuthState>,
  session: Session,
  nextCheck: RefObject<number>,
  signal: AbortSignal,
): Promise<void> {
  for (const [check, waitMs] of [...WAITS_MS.entries()].slice(nextCheck.current)) {
    nextCheck.current = check;
    await delay(waitMs, signal);
    await untilOnline(signal);
    const result = await loadStartupIdentity(session, signal);
    if (state.read().session !== session) return;
    if (!lacksRoleResponse(result)) {
      applyRoleResult(state, session.user.id, result);
      return;
    }
  }
}

/**
 * Keeps asking the server for the role of a user who was let in with a remembered one. A refreshed
 * session restarts the current wait.
 */
export function useDegradedRoleChecks(state: ObservableState<AuthState>): void {
  const { roleStatus, session } = useObservableState(state);
  const nextCheck = useRef(0);
  const degradedSession = roleStatus === 'degraded' ? session : null;

  useEffect(() => {
    if (!degradedSession) {
      nextCheck.current = 0;
      return undefined;
    }
    const checks = new AbortController();
    checkRole(state, degradedSession, nextCheck, checks.signal).catch(() => undefined);
    return () => checks.abort('startup_role_revalidation_cancelled');
  }, [degradedSession, state]);
}
