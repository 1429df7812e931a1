import type { SupabaseClient } from '@supabase/supabase-js';

let hasFailed = false;

/** A refresh of the token got no answer, or the server's trouble for one. */
export function noteFailedRefresh(): void {
  hasFailed = true;
}

export function hasRefreshFailed(): boolean {
  return hasFailed;
}

/** Call it once there is a new token, or no session any more. */
export function forgetFailedRefresh(): void {
  hasFailed = false;
}

/**
 * For a minute after it failed to refresh its token, the client answers that it failed, even once
 * the connection is back. It offers no way to end that minute, and a new client would lose the
 * listeners and live channels of this one; offline.test.tsx notices when the field is renamed.
 */
export function allowRefreshNow(auth: SupabaseClient['auth']): void {
  Object.assign(auth, { lastRefreshFailure: null });
}
