import { useEffect, useId, useState } from 'react';

import { fieldsOf } from '@/domain/fields';
import { mobileNetworkRuntime } from '@/runtime/network/mobileNetworkRuntime';
import { fetchPublicWebApi } from '@/runtime/network/webApiClient';

const ONE_SHORT_TRY = { totalDeadlineMs: 5_000, attemptTimeoutMs: 5_000, maxRetries: 0 };

/**
 * Whether signing in by phone is offered; false until the server says so. While it has not
 * answered, it is asked again whenever the app or the network comes back.
 */
export function usePhoneAuthEnabled(): boolean {
  const id = useId();
  const [enabled, setEnabled] = useState<boolean>();
  const isAnswered = enabled !== undefined;
  useEffect(() => {
    if (isAnswered) return undefined;
    async function ask() {
      const answer = await fetchPublicWebApi('/api/public/auth-capabilities', {}, ONE_SHORT_TRY);
      if (answer.ok) setEnabled(fieldsOf(answer.data).phoneAuthEnabled === true);
    }
    void ask();
    return mobileNetworkRuntime.subscribeForeground(`phone-auth:${id}`, ask);
  }, [id, isAnswered]);
  return enabled ?? false;
}
