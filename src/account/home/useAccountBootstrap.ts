import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useState } from 'react';

import { useNetworkForegroundRefresh } from '@/navigation/useNetworkForegroundRefresh';
import { trackMobileEvent } from '@/runtime/telemetry/trackMobileEvent';
import { type AccountBootstrap, fetchAccountBootstrap } from '@/session/accountService';
import { useAuth } from '@/session/AuthProvider';

/** Loads the home's figures whenever it is shown; the last ones stay meanwhile, and on a failure. */
export function useAccountBootstrap() {
  const { session, role } = useAuth();
  const [bootstrap, setBootstrap] = useState<AccountBootstrap>();
  const [failed, setFailed] = useState(false);
  const [retries, setRetries] = useState(0);

  useFocusEffect(
    useCallback(() => {
      trackMobileEvent('account_home_viewed', { role: role ?? 'signed_out', retry: retries > 0 });
      if (!session) return undefined;
      let isCurrent = true;
      setFailed(false);
      void fetchAccountBootstrap().then((answer) => {
        if (!isCurrent) return;
        if (answer.ok) setBootstrap(answer.data);
        else setFailed(true);
      });
      return () => {
        isCurrent = false;
      };
    }, [retries, role, session]),
  );

  const retry = () => setRetries((count) => count + 1);
  useNetworkForegroundRefresh('account:home', () => failed && retry());
  return { bootstrap: session ? bootstrap : undefined, failed, retry };
}
