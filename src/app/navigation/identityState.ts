import type { AuthContextValue } from '@/session/AuthProvider';

type Identity = Pick<
  AuthContextValue,
  'session' | 'role' | 'roleStatus' | 'authStatus' | 'loading'
>;

const REFUSALS: readonly string[] = ['not_found', 'invalid', 'inactive'];
const BLOCKING_ROLES = [...REFUSALS, 'timeout', 'error'];
const BLOCKING_SESSIONS: readonly string[] = ['timeout', 'error'];

/** The server has answered, and its answer is that the account has no way in. */
export const isRefused = (roleStatus: Identity['roleStatus']) => REFUSALS.includes(roleStatus);

/** Whether it is known who uses the app, will be known, or could not be found out. */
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
