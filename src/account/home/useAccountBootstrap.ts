/*
 * Reports visits to the account home and loads its figures for the current user.
 */
import { useFocusEffect } from '@react-navigation/native';
import { useCallback } from 'react';

import { fetchAccountBootstrap } from '@/accountApi/profileApi';
import { useRecord } from '@/navigation/useRecord';
import { trackMobileEvent } from '@/runtime/telemetry/trackMobileEvent';
import { useAuth } from '@/session/AuthProvider';

/** Loads the figures on the account home. Guests have none. */
export function useAccountBootstrap() {
  const { user, role } = useAuth();
  const userId = user?.id;
  // The memoized callback keeps a mere render from counting as another view; a changed role does
  // count.
  useFocusEffect(
    useCallback(() => {
      trackMobileEvent('account_home_viewed', { role: role ?? 'signed_out' });
    }, [role]),
  );
  // Guests get an empty success without a request, so they never see a load error.
  const load = useCallback(
    async () => (userId ? fetchAccountBootstrap() : ({ ok: true, data: undefined } as const)),
    [userId],
  );
  // The user's id in the key keeps the figures of two accounts apart.
  const { data, error, retry } = useRecord(`account:home:${userId}`, load, {
    changedWith: 'savedCoaches',
  });
  return { bootstrap: data, failed: error !== undefined, retry };
}
