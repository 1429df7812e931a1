import type { Session, User } from '@supabase/supabase-js';
import { createContext, type ReactNode, useContext, useEffect, useMemo, useState } from 'react';

import { reconcileAccountDataExportsForSession } from '@/accountApi/accountDataExport';
import { mobileNetworkRuntime } from '@/runtime/network/mobileNetworkRuntime';
import { type ObservableState, useObservableState } from '@/runtime/ObservableState';

import { AuthController } from './auth/AuthController';
import type { AuthState, AuthStatus, RoleStatus } from './auth/authState';
import { claimRememberedInvite, subscribeInviteLinks } from './auth/inviteLinks';
import type { BeforeSignOut } from './auth/signOut';
import { useDegradedRoleChecks } from './auth/useDegradedRoleChecks';
import type { UserRole } from './auth/userRole';

export interface AuthContextValue {
  session: Session | null;
  user: User | null;
  role: UserRole | null;
  /** The role from a previous session, shown while the server is asked for the current one. */
  rolePreview: UserRole | null;
  roleStatus: RoleStatus;
  authStatus: AuthStatus;
  /** True while the session or the role is loading. */
  loading: boolean;
  /** Rejects only when the stored session cannot be deleted from the device. */
  signOut: () => Promise<void>;
  /** Reads the session and loads the role again. */
  retryRole: () => void;
  /** Call this when the first page is shown: until then, the start fails after ten seconds. */
  completeStartup: () => void;
}

const AuthContext = createContext<AuthContextValue | null>(null);

/** Deletes data exports of earlier sign-ins, also when the session changed in the background. */
function useExportUpkeep(state: ObservableState<AuthState>): void {
  useEffect(
    () =>
      mobileNetworkRuntime.subscribeLifecycle('auth:account-export-reconcile', (foreground) => {
        const { authStatus, session } = state.read();
        if (foreground && authStatus === 'ready')
          void reconcileAccountDataExportsForSession(session);
      }),
    [state],
  );
}

function useInvites(userId: string | undefined): void {
  useEffect(() => {
    const links = subscribeInviteLinks();
    return () => links.remove();
  }, []);
  useEffect(() => {
    if (userId) void claimRememberedInvite();
  }, [userId]);
}

/** When no session could be read, it is unknown whether the user is a guest: retry once online. */
function useRetryWhenOnline({ session, authStatus }: AuthState, retry: () => void): void {
  const isUnknown = !session && (authStatus === 'timeout' || authStatus === 'error');
  useEffect(
    () => (isUnknown ? mobileNetworkRuntime.subscribeForeground('auth:session', retry) : undefined),
    [isUnknown, retry],
  );
}

interface AuthProviderProps {
  beforeSignOut?: BeforeSignOut;
  children: ReactNode;
}

export function AuthProvider({ beforeSignOut, children }: AuthProviderProps) {
  const [auth] = useState(() => new AuthController(beforeSignOut));
  const state = useObservableState(auth.state);

  useEffect(() => {
    auth.start();
    return () => auth.stop();
  }, [auth]);
  useDegradedRoleChecks(auth.state);
  useRetryWhenOnline(state, auth.retryRole);
  useExportUpkeep(auth.state);
  useInvites(state.session?.user.id);

  const { session, role, rolePreview, roleStatus, authStatus } = state;
  const loading = state.sessionLoading || state.roleLoading;
  const value = useMemo<AuthContextValue>(
    () => ({
      session,
      user: session?.user ?? null,
      role,
      rolePreview,
      roleStatus,
      authStatus,
      loading,
      signOut: auth.signOut,
      retryRole: auth.retryRole,
      completeStartup: auth.completeStartup,
    }),
    [auth, session, role, rolePreview, roleStatus, authStatus, loading],
  );
  return <AuthContext.Provider value={value}>{children}</AuthContext.Provider>;
}

export function useAuth(): AuthContextValue {
  const value = useContext(AuthContext);
  if (!value) throw new Error('useAuth must be used within an AuthProvider');
  return value;
}
