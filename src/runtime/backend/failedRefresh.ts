import type { SupabaseClient } from '@supabase/supabase-js';

let hasFailed = false;

/**
 * Call it when a token refresh got no response, or a server error, or took too long for a request.
 */
export function noteFailedRefresh(): void {
  hasFailed = true;
}

export function hasRefreshFailed(): boolean {
  return hasFailed;
}

/** Call it when the token was refreshed or the session has ended. */
export function forgetFailedRefresh(): void {
  hasFailed = false;
}

/**
 * Lets the client refresh its token at once. After a failed refresh it reports failure for a
 * minute, even when the connection is back, and has no public way to end that minute. A new client
 * would lose this one's listeners and live channels. offline.test.tsx fails if the library renames
 * the field.
 */
export function allowRefreshNow(auth: SupabaseClient['auth']): void {
  Object.assign(auth, { lastRefreshFailure: null });
}
