import { useEffect } from 'react';

import { replaceWithAuth } from '@/navigation/rootNavigation';
import type { AuthRedirect } from '@/navigation/routes';

import { useAuth } from './AuthProvider';

/**
 * Sends guests to sign in, and back to where they were. Pass the same redirect record at each
 * render: every new one sends them again.
 */
export function useAuthGuard(redirect: AuthRedirect): { loading: boolean; authorized: boolean } {
  const { loading, session } = useAuth();
  const authorized = session !== null;
  useEffect(
    () => (loading || authorized ? undefined : replaceWithAuth(redirect)),
    [loading, authorized, redirect],
  );
  return { loading, authorized };
}
