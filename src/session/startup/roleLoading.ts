import type { Session } from '@supabase/supabase-js';

import { sha256Hex } from '@/platform/sha256';
import { delay, untilAborted } from '@/runtime/network/abortSignals';
import { TimedSignal } from '@/runtime/network/TimedSignal';

import type { StartupRoleResult } from './startupIdentityApi';

export const STARTUP_ROLE_DEADLINE_MS = 8_000;
const STARTUP_ROLE_ATTEMPT_DEADLINE_MS = 2_400;
const MAX_ATTEMPTS = 3;
const FIRST_WAIT_MS = 180;

type RoleLoader = (signal: AbortSignal) => Promise<StartupRoleResult>;

interface Flight {
  readonly owner: AbortSignal;
  readonly result: Promise<StartupRoleResult>;
}

const flights = new Map<string, Flight>();

/** Whether the server did not respond with a role, so that asking again makes sense. */
export function lacksRoleResponse(result: StartupRoleResult): boolean {
  return result.kind === 'timeout' || result.kind === 'error';
}

/** Identifies a session without revealing its tokens. */
export function startupSessionFingerprint({ user, access_token, refresh_token }: Session): string {
  return sha256Hex(['startup-role-v1', user.id, access_token, refresh_token].join('\0'));
}

/** Runs a load until it resolves, times out or is aborted by its owner, whichever comes first. */
async function loadWithin(
  load: RoleLoader,
  milliseconds: number,
  timeoutReason: string,
  owner: AbortSignal,
): Promise<StartupRoleResult> {
  const timed = new TimedSignal(owner, milliseconds, timeoutReason);
  try {
    return await Promise.race([load(timed.signal), untilAborted(timed.signal)]);
  } catch {
    return { kind: timed.signal.aborted ? 'timeout' : 'error' };
  } finally {
    timed.release();
  }
}

/**
 * Starts a load, or joins one that is in progress under the same key, with its deadline and owner.
 */
export function loadStartupRoleSingleFlight(
  key: string,
  load: RoleLoader,
  deadlineMs: number,
  owner: AbortSignal,
): Promise<StartupRoleResult> {
  const known = flights.get(key);
  // A load whose owner has aborted it is about to end without a result.
  if (known && !known.owner.aborted) return known.result;

  const result = loadWithin(load, deadlineMs, 'startup_role_timeout', owner).finally(() => {
    if (flights.get(key) === flight) flights.delete(key);
  });
  const flight = { owner, result };
  flights.set(key, flight);
  return result;
}

/**
 * Tries up to three times. All attempts together take less than `STARTUP_ROLE_DEADLINE_MS`, which
 * the caller has to enforce.
 */
export async function loadStartupRoleWithRetry(
  load: RoleLoader,
  owner: AbortSignal,
  attempts = MAX_ATTEMPTS,
): Promise<StartupRoleResult> {
  const tryBriefly = () =>
    loadWithin(load, STARTUP_ROLE_ATTEMPT_DEADLINE_MS, 'startup_role_attempt_timeout', owner);
  try {
    let result = await tryBriefly();
    for (let attempt = 1; lacksRoleResponse(result) && attempt < attempts; attempt += 1) {
      await delay(FIRST_WAIT_MS * 2 ** (attempt - 1), owner);
      // On a slow connection, only an attempt with all the time that is left can succeed.
      if (result.kind === 'timeout') return await load(owner);
      result = await tryBriefly();
    }
    return result;
  } catch {
    // The owner aborted the load.
    return { kind: 'timeout' };
  }
}
