import { NavigationContext } from '@react-navigation/native';
import { useContext, useEffect, useEffectEvent } from 'react';

import { replaceWithAuth } from '@/navigation/rootNavigation';
import type { AuthRedirect } from '@/navigation/routes';

import { useAuth } from '../AuthProvider';

/** Sends guests to sign in, and back to the given place. */
export function useAuthGuard(redirect: AuthRedirect): { loading: boolean; authorized: boolean } {
  const { loading, session } = useAuth();
  const authorized = session !== null;
  // They are sent once, although the redirect may be a new record at each render.
  const sendToSignIn = useEffectEvent(() => replaceWithAuth(redirect));
  const navigation = useContext(NavigationContext);
  useEffect(() => {
    if (loading || authorized) return undefined;
    // A link opens its page above a list that is guarded, too: the way back leads to the page.
    const isBeneath = navigation?.isFocused() === false;
    return isBeneath ? navigation.addListener('focus', () => sendToSignIn()) : sendToSignIn();
  }, [loading, authorized, navigation]);
  return { loading, authorized };
}
