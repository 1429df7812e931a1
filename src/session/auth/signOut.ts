import { clearNavigationRestore } from '@/navigation/restore/navigationRestore';
import { forgetSignInDestination } from '@/navigation/signInDestination';
import { unregisterCurrentPushDevice } from '@/notifications/pushNotifications';
import { isSupabaseConfigured } from '@/runtime/backend/supabaseClient';
import { mobileNetworkRuntime } from '@/runtime/network/mobileNetworkRuntime';

import { reconcileAccountDataExportsForSession } from '../accountDataExport';
import { clearStartupRolePreview } from '../startup/rolePreview';
import { userChanged } from './authState';
import type { AuthStore } from './authStore';
import { localSignOut } from './localSignOut';

/**
 * Removes what the device keeps of the user and ends the session. Should that last step fail, the
 * app still goes on without a user, and the caller is told.
 */
export async function signOut(store: AuthStore): Promise<void> {
  const userId = store.read().session?.user.id;
  forgetSignInDestination();
  await clearStartupRolePreview();
  await clearNavigationRestore();
  await reconcileAccountDataExportsForSession(null);
  try {
    if (!isSupabaseConfigured) return;
    if (userId) await unregisterCurrentPushDevice(userId).catch(() => undefined);
    await localSignOut();
  } finally {
    mobileNetworkRuntime.advanceAuthSession(null);
    store.apply(userChanged(null));
    await reconcileAccountDataExportsForSession(null);
  }
}
