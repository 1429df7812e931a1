import type { AuthContextValue } from '@/session/AuthProvider';

type Identity = Pick<
  AuthContextValue,
  'session' | 'role' | 'roleStatus' | 'authStatus' | 'loading'
>;

const REFUSALS: readonly string[] = ['not_found', 'invalid', 'inactive'];
const BLOCKING_ROLES = [...REFUSALS, 'timeout', 'error'];
const BLOCKING_SESSIONS: readonly string[] = ['timeout', 'error'];

/** Whether the server has refused the account, rather than failed to load it. */
export const isRefused = (roleStatus: Identity['roleStatus']) => REFUSALS.includes(roleStatus);

/** Whether the current user and role are known, still loading, or could not be loaded. */
export function identityState({
  session,
  role,
  roleStatus,
  authStatus,
  loading,
}: Identity): 'settled' | 'pending' | 'blocked' {
  const isBlocked = session
    ? BLOCKING_ROLES.includes(roleStatus)
    : BLOCKING_SESSIONS.includes(authStatus);
  if (isBlocked) return 'blocked';
  const isSettled =
    !session || roleStatus === 'ready' || (roleStatus === 'degraded' && role !== null);
  return isSettled && !loading ? 'settled' : 'pending';
}
