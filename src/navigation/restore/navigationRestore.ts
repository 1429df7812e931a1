import { sha256Hex } from '@/platform/sha256';

import { stateAtTabPage } from '../tabPages';
import { pageInEnvelope, PUBLIC_SCOPE, type RestoreIdentity } from './restoreEnvelope';
import { clearNavigationRestore, readNavigationRestoreText } from './restoreRecord';

export { isValidExplicitNavigationUrl } from './explicitLinks';
export { clearNavigationRestore } from './restoreRecord';
export { createNavigationStateWriter, type NavigationStateWriter } from './stateWriter';

/** Stands for one user in one role and one sign-in; all guests share a scope. */
export function createNavigationScope(viewer: {
  userId: string | null | undefined;
  role: string | null | undefined;
  /** What tells one sign-in of the user from the next. */
  sessionSecret: string | null | undefined;
}): string {
  const { userId, role, sessionSecret } = viewer;
  if (!userId) return PUBLIC_SCOPE;
  return sha256Hex(['navigation-v1', userId, role ?? 'unknown', sessionSecret ?? ''].join('\0'));
}

/** The state that opens the page that the user left, if its record still holds. */
export async function readNavigationRestore(identity: RestoreIdentity) {
  const text = await readNavigationRestoreText();
  if (!text) return undefined;
  const page = pageInEnvelope(text, identity, Date.now());
  if (page) return stateAtTabPage(page);
  void clearNavigationRestore();
  return undefined;
}
