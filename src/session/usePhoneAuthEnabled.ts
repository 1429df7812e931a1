import { useEffect, useId, useState } from 'react';

import { fieldsOf } from '@/domain/fields';
import { mobileNetworkRuntime } from '@/runtime/network/mobileNetworkRuntime';
import { fetchPublicWebApi } from '@/runtime/network/webApiClient';

const ONE_SHORT_TRY = { totalDeadlineMs: 5_000, attemptTimeoutMs: 5_000, maxRetries: 0 };

/**
 * Whether signing in by phone is offered; false until the server says so. Until it responds, it is
 * asked again whenever the app returns to the foreground or the network reconnects.
 */
export function usePhoneAuthEnabled(): boolean {
  const id = useId();
  const [enabled, setEnabled] = useState<boolean>();
  const isLoaded = enabled !== undefined;
  useEffect(() => {
    if (isLoaded) return undefined;
    async function ask() {
      const response = await fetchPublicWebApi('/api/public/auth-capabilities', {}, ONE_SHORT_TRY);
      if (response.ok) setEnabled(fieldsOf(response.data).phoneAuthEnabled === true);
    }
    void ask();
    return mobileNetworkRuntime.subscribeForeground(`phone-auth:${id}`, ask);
  }, [id, isLoaded]);
  return enabled ?? false;
}
