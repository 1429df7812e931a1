import { removeStoredSession } from '@/runtime/backend/storedSession';
import { getSupabase } from '@/runtime/backend/supabaseClient';
import { clearMobileMediaMemoryCache } from '@/runtime/media/mediaCache';
import { mobileNetworkRuntime } from '@/runtime/network/mobileNetworkRuntime';

/** Ends the session as the client does it, which first tells the server; gives whether it could. */
async function signOutByClient(): Promise<boolean> {
  // Offline it would try for half a minute to refresh an expired token before it gave up.
  if (mobileNetworkRuntime.snapshot().online === false) return false;
  try {
    const { error } = await getSupabase().auth.signOut({ scope: 'local' });
    return !error;
  } catch {
    return false;
  }
}

/**
 * Signs out on this device, whether or not the server can be told. Fails only when the device does
 * not let go of the stored session.
 */
export async function localSignOut(): Promise<void> {
  if (await signOutByClient()) return;
  // The client has kept the session and will not report its end.
  await removeStoredSession();
  clearMobileMediaMemoryCache();
}
