import type { Session } from '@supabase/supabase-js';

import { lacksRoleResponse } from '../startup/roleLoading';
import type { StartupRoleResult } from '../startup/startupIdentityApi';
import type { UserRole } from './userRole';

/** With "timeout" and "error" it is unknown whether anybody is signed in. */
export type AuthStatus = 'loading' | 'ready' | 'timeout' | 'error';

/**
 * "degraded" means that the user was let in with a remembered role while the server is asked again.
 */
export type RoleStatus =
  | 'idle'
  | 'loading'
  | 'ready'
  | 'degraded'
  | 'timeout'
  | 'error'
  | 'inactive'
  | 'invalid'
  | 'not_found';

/** The signed-in user's session and role. The role always belongs to the session's user. */
export interface AuthState {
  readonly session: Session | null;
  readonly sessionLoading: boolean;
  readonly authStatus: AuthStatus;
  readonly role: UserRole | null;
  /** The remembered role, shown while the server is being asked. */
  readonly rolePreview: UserRole | null;
  readonly roleLoading: boolean;
  readonly roleStatus: RoleStatus;
}

export const INITIAL_AUTH_STATE: AuthState = {
  session: null,
  sessionLoading: true,
  authStatus: 'loading',
  role: null,
  rolePreview: null,
  roleLoading: false,
  roleStatus: 'idle',
};

/** Switches to another user, or to none, and resets everything known about the role. */
export const userChanged = (session: Session | null): AuthState => ({
  session,
  sessionLoading: false,
  authStatus: 'ready',
  role: null,
  rolePreview: null,
  roleLoading: session !== null,
  roleStatus: session ? 'loading' : 'idle',
});

/** Updates the tokens or details of the same user; the role, or a request for it, is kept. */
export const sessionRenewed = (session: Session): Partial<AuthState> => ({
  session,
  sessionLoading: false,
  authStatus: 'ready',
});

export const SESSION_UNREADABLE: Partial<AuthState> = {
  sessionLoading: false,
  authStatus: 'error',
};

export const retryStarted = ({ session }: AuthState): Partial<AuthState> => ({
  sessionLoading: true,
  authStatus: 'loading',
  ...(session && { roleLoading: true, roleStatus: 'loading' }),
});

/** Whether the start failed in a way that a better connection could fix. */
export function hasStartFailed({ authStatus, roleStatus }: AuthState): boolean {
  return [authStatus, roleStatus].some((status) => status === 'timeout' || status === 'error');
}

export const roleLoadStarted = (rolePreview: UserRole | null): Partial<AuthState> => ({
  role: null,
  rolePreview,
  roleLoading: true,
  roleStatus: 'loading',
});

/** Stores the result of a role request. If the server did not respond, uses the remembered role. */
export function roleLoadEnded(
  result: StartupRoleResult,
  rememberedRole: UserRole | null,
): Partial<AuthState> {
  const fallback = lacksRoleResponse(result) ? rememberedRole : null;
  return {
    role: result.kind === 'ready' ? result.role : fallback,
    rolePreview: null,
    roleLoading: false,
    roleStatus: fallback ? 'degraded' : result.kind,
  };
}

/** Ends a start that took too long; the user continues with what is known by now. */
export function deadlinePassed({ session, role, rolePreview }: AuthState): Partial<AuthState> {
  if (!session) return { sessionLoading: false, authStatus: 'timeout' };
  return { sessionLoading: false, ...roleLoadEnded({ kind: 'timeout' }, role ?? rolePreview) };
}
