import { useEffect, useEffectEvent } from 'react';

import { replaceWithAuth } from '@/navigation/rootNavigation';
import type { AuthRedirect } from '@/navigation/routes';

import { useAuth } from './AuthProvider';

/** Sends guests to sign in, and back to the given place. */
export function useAuthGuard(redirect: AuthRedirect): { loading: boolean; authorized: boolean } {
  const { loading, session } = useAuth();
  const authorized = session !== null;
  // They are sent once, although the redirect may be a new record at each render.
  const sendToSignIn = useEffectEvent(() => replaceWithAuth(redirect));
  useEffect(() => (loading || authorized ? undefined : sendToSignIn()), [loading, authorized]);
  return { loading, authorized };
}
