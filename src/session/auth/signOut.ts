import { reconcileAccountDataExportsForSession } from '@/accountApi/accountDataExport';
import { clearNavigationRestore } from '@/navigation/restore/navigationRestore';
import { forgetSignInDestination } from '@/navigation/signInDestination';
import { beginSignOut } from '@/runtime/backend/storedSession';
import { inTime } from '@/runtime/network/abortSignals';
import { mobileNetworkRuntime } from '@/runtime/network/mobileNetworkRuntime';
import type { ObservableState } from '@/runtime/ObservableState';

import { clearStartupRolePreview } from '../startup/rolePreview';
import { type AuthState, userChanged } from './authState';
import { SIGN_OUT_DEADLINE_MS, localSignOut } from './localSignOut';

/** Runs while the session is still valid, and may fail or take too long without consequences. */
export type BeforeSignOut = (userId: string) => Promise<unknown>;

/**
 * Deletes the user's data from the device and ends the session. If the session cannot be deleted,
 * the app still continues without a user, and the promise rejects.
 */
export async function signOut(
  state: ObservableState<AuthState>,
  endStart: () => void,
  beforeSignOut?: BeforeSignOut,
): Promise<void> {
  endStart();
  const userId = state.read().session?.user.id;
  forgetSignInDestination();
  await beginSignOut();
  await clearStartupRolePreview();
  await clearNavigationRestore();
  await reconcileAccountDataExportsForSession(null);
  try {
    if (userId && beforeSignOut) {
      const prepare = () => beforeSignOut(userId);
      await inTime(null, SIGN_OUT_DEADLINE_MS, prepare).catch(() => undefined);
    }
    await localSignOut();
  } finally {
    // On a slow connection, the user or the app may have tried to start again meanwhile.
    endStart();
    mobileNetworkRuntime.advanceAuthSession(null);
    state.change(userChanged(null));
    await reconcileAccountDataExportsForSession(null);
  }
}
