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
import { SIGN_OUT_DEADLINE_MS, localSignOut } from './localSignOut';

/**
 * Deletes the user's data from the device and ends the session. If the session cannot be deleted,
 * the app still continues without a user, and the promise rejects.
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
      await inTime(null, SIGN_OUT_DEADLINE_MS, unregister).catch(() => undefined);
    }
    await localSignOut();
  } finally {
    mobileNetworkRuntime.advanceAuthSession(null);
    store.apply(userChanged(null));
    await reconcileAccountDataExportsForSession(null);
  }
}
