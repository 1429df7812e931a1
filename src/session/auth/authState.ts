import type { Session } from '@supabase/supabase-js';

import { isRoleUnanswered } from '../startup/roleLoading';
import type { StartupRoleResult } from '../startup/startupIdentity';
import type { UserRole } from './userRole';

/** What is known of the session; "timeout" and "error" leave open whether anybody is signed in. */
export type AuthStatus = 'loading' | 'ready' | 'timeout' | 'error';

/** "degraded" users are let in with the role of an earlier day while the server is asked again. */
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

/** Who is signed in, and as what. The role always belongs to the session's user. */
export interface AuthState {
  readonly session: Session | null;
  readonly sessionLoading: boolean;
  readonly authStatus: AuthStatus;
  readonly role: UserRole | null;
  /** The remembered role, while the server is being asked. */
  readonly rolePreview: UserRole | null;
  readonly roleLoading: boolean;
  readonly roleStatus: RoleStatus;
}

export const initialAuthState = (isConfigured: boolean): AuthState => ({
  session: null,
  sessionLoading: isConfigured,
  authStatus: isConfigured ? 'loading' : 'ready',
  role: null,
  rolePreview: null,
  roleLoading: false,
  roleStatus: 'idle',
});

/** Another user, or none: whatever was known of the role is void. */
export const userChanged = (session: Session | null) => (): AuthState => ({
  session,
  sessionLoading: false,
  authStatus: 'ready',
  role: null,
  rolePreview: null,
  roleLoading: session !== null,
  roleStatus: session ? 'loading' : 'idle',
});

/** The same user with newer tokens or details: the role stays, and so does a running load of it. */
export const sessionRenewed =
  (session: Session) =>
  (state: AuthState): AuthState => ({
    ...state,
    session,
    sessionLoading: false,
    authStatus: 'ready',
  });

export const sessionUnreadable = (state: AuthState): AuthState => ({
  ...state,
  sessionLoading: false,
  authStatus: 'error',
});

export const retryStarted = (state: AuthState): AuthState => ({
  ...state,
  sessionLoading: true,
  authStatus: 'loading',
});

/** Whether the user waits at an error that a better connection would take away. */
export function hasStartFailed({ authStatus, roleStatus }: AuthState): boolean {
  return [authStatus, roleStatus].some((status) => status === 'timeout' || status === 'error');
}

export const roleLoadStarted =
  (rolePreview: UserRole | null) =>
  (state: AuthState): AuthState => ({
    ...state,
    role: null,
    rolePreview,
    roleLoading: true,
    roleStatus: 'loading',
  });

/** Without an answer the remembered role has to do, if there is one. */
export const roleLoadEnded =
  (result: StartupRoleResult) =>
  (state: AuthState): AuthState => {
    const fallback = isRoleUnanswered(result) ? state.rolePreview : null;
    return {
      ...state,
      role: result.kind === 'ready' ? result.role : fallback,
      rolePreview: null,
      roleLoading: false,
      roleStatus: fallback ? 'degraded' : result.kind,
    };
  };

/** The start took too long: the user goes on with what is known by now. */
export const deadlinePassed = (state: AuthState): AuthState => {
  if (!state.session) return { ...state, sessionLoading: false, authStatus: 'timeout' };
  const rolePreview = state.role ?? state.rolePreview;
  return roleLoadEnded({ kind: 'timeout' })({ ...state, sessionLoading: false, rolePreview });
};
