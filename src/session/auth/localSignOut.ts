import { endSignInCalls } from '@/runtime/backend/signInCalls';
import { removeStoredSession } from '@/runtime/backend/storedSession';
import { getSupabase } from '@/runtime/backend/supabaseClient';
import { clearMobileMediaMemoryCache } from '@/runtime/media/mediaCache';
import { inTime } from '@/runtime/network/abortSignals';
import { mobileNetworkRuntime } from '@/runtime/network/mobileNetworkRuntime';

/** Nobody waits longer than that for a server to learn that they leave. */
export const FAREWELL_DEADLINE_MS = 2_500;

/** Ends the session as the client does it, which first tells the server. */
async function signOutByClient(): Promise<void> {
  // Offline it would try for half a minute to refresh an expired token before it gave up.
  if (mobileNetworkRuntime.snapshot().online === false) return;
  await inTime(null, FAREWELL_DEADLINE_MS, () => getSupabase().auth.signOut({ scope: 'local' }));
}

/**
 * Signs out on this device, whether or not the server can be told. Fails only when the device does
 * not let go of the stored session.
 */
export async function localSignOut(): Promise<void> {
  endSignInCalls();
  await signOutByClient().catch(() => undefined);
  // Its late end would take the session of whoever signs in next.
  endSignInCalls();
  // A client that could not tell the server has kept the session, and will not report its end.
  await removeStoredSession();
  clearMobileMediaMemoryCache();
}
