import { clearNavigationRestore } from '@/navigation/restore/navigationRestore';
import { forgetSignInDestination } from '@/navigation/signInDestination';
import { unregisterCurrentPushDevice } from '@/notifications/pushNotifications';
import { beginSignOut } from '@/runtime/backend/storedSession';
import { isSupabaseConfigured } from '@/runtime/backend/supabaseClient';
import { inTime } from '@/runtime/network/abortSignals';
import { mobileNetworkRuntime } from '@/runtime/network/mobileNetworkRuntime';

import { reconcileAccountDataExportsForSession } from '../accountDataExport';
import { clearStartupRolePreview } from '../startup/rolePreview';
import { userChanged } from './authState';
import type { AuthStore } from './authStore';
import { FAREWELL_DEADLINE_MS, localSignOut } from './localSignOut';

/**
 * Removes what the device keeps of the user and ends the session. Should that last step fail, the
 * app still goes on without a user, and the caller is told.
 */
export async function signOut(store: AuthStore): Promise<void> {
  const userId = store.read().session?.user.id;
  forgetSignInDestination();
  await beginSignOut();
  await clearStartupRolePreview();
  await clearNavigationRestore();
  await reconcileAccountDataExportsForSession(null);
  try {
    if (!isSupabaseConfigured) return;
    if (userId) {
      const unregister = () => unregisterCurrentPushDevice(userId);
      await inTime(null, FAREWELL_DEADLINE_MS, unregister).catch(() => undefined);
    }
    await localSignOut();
  } finally {
    mobileNetworkRuntime.advanceAuthSession(null);
    store.apply(userChanged(null));
    await reconcileAccountDataExportsForSession(null);
  }
}
