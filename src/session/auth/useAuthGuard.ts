import { NavigationContext } from '@react-navigation/native';
import { useContext, useEffect, useEffectEvent } from 'react';

import { replaceWithAuth } from '@/navigation/rootNavigation';
import type { AuthRedirect } from '@/navigation/routes';

import { useAuth } from '../AuthProvider';

/** Sends guests to the sign-in screen, from which they return to the given place. */
export function useAuthGuard(redirect: AuthRedirect): { loading: boolean; authorized: boolean } {
  const { loading, session } = useAuth();
  const authorized = session !== null;
  // An effect event, because the redirect may be a new object at each render and must run only
  // once.
  const sendToSignIn = useEffectEvent(() => replaceWithAuth(redirect));
  const navigation = useContext(NavigationContext);
  useEffect(() => {
    if (loading || authorized) return undefined;
    // A link can open its page above a guarded list. Wait until the list is shown, so that signing
    // in returns to the linked page.
    const isBeneath = navigation?.isFocused() === false;
    return isBeneath ? navigation.addListener('focus', () => sendToSignIn()) : sendToSignIn();
  }, [loading, authorized, navigation]);
  return { loading, authorized };
}
