import { sha256Hex } from '@/platform/sha256';

import { buildSafeInitialState } from '../tabPages';
import { pageInEnvelope, PUBLIC_SCOPE, type RestoreIdentity } from './restoreEnvelope';
import { clearNavigationRestore, readNavigationRestoreRaw } from './restoreRecord';

export { isValidExplicitNavigationUrl } from './explicitLinks';
export { clearNavigationRestore } from './restoreRecord';
export { createNavigationStateWriter, type NavigationStateWriter } from './NavigationStateWriter';

/** Identifies one user in one role and one session; all guests share a scope. */
export function createNavigationScope(viewer: {
  userId: string | null | undefined;
  role: string | null | undefined;
  /** Differs between two sessions of the same user. */
  sessionSecret: string | null | undefined;
}): string {
  const { userId, role, sessionSecret } = viewer;
  if (!userId) return PUBLIC_SCOPE;
  return sha256Hex(['navigation-v1', userId, role ?? 'unknown', sessionSecret ?? ''].join('\0'));
}

/** Returns the navigation state that opens the user's last page, if its record is still valid. */
export async function readNavigationRestore(identity: RestoreIdentity) {
  const text = await readNavigationRestoreRaw();
  if (!text) return undefined;
  const page = pageInEnvelope(text, identity, Date.now());
  if (page) return buildSafeInitialState(page);
  void clearNavigationRestore();
  return undefined;
}
