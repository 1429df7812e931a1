/*
 * Builds values of the auth context for tests, so that code sees a guest or a signed-in user
 * without a sign-in. Both kinds share the settled state in `READY` and differ in session, user and
 * role.
 */
import type { Session } from '@supabase/supabase-js';

import type { UserRole } from '@/session/auth/userRole';
import type { AuthContextValue } from '@/session/AuthProvider';

/**
 * The tokens follow from the id: "ann" gives `token-of-ann` and `refresh-ann`, so a test can tell
 * whose session was used.
 */
function sessionOf(userId: string): Session {
  return {
    access_token: `token-of-${userId}`,
    refresh_token: `refresh-${userId}`,
    token_type: 'bearer',
    expires_in: 3_600,
    user: {
      id: userId,
      aud: 'authenticated',
      created_at: '2026-01-01T00:00:00Z',
      app_metadata: {},
      user_metadata: {},
    },
  };
}

const READY = {
  authStatus: 'ready',
  loading: false,
  rolePreview: null,
  signOut: async () => undefined,
  retryRole: () => undefined,
  completeStartup: () => undefined,
} as const;

/** The value of `useAuth` for a guest. */
export const guestAuth: AuthContextValue = {
  ...READY,
  session: null,
  user: null,
  role: null,
  roleStatus: 'idle',
};

/** The value of `useAuth` for a signed-in user. */
export function userAuth(userId = 'user', role: UserRole = 'student_parent'): AuthContextValue {
  const session = sessionOf(userId);
  return { ...READY, session, user: session.user, role, roleStatus: 'ready' };
}
