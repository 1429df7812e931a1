import { useState } from 'react';

import type { ApiResult } from '@/runtime/network/apiClient';
import { useOneAtATime } from '@/runtime/useOneAtATime';

import { useOrderCopy } from '../orderCopy';

/** Sends one request at a time. The error of a failed request is shown until the next one. */
export function useSubmission() {
  const { err } = useOrderCopy();
  const { busy, run } = useOneAtATime();
  const [error, setError] = useState<string>();
  return {
    busy,
    errorText: error === undefined ? undefined : err(error),
    clearError: () => setError(undefined),
    send<Data>(request: () => Promise<ApiResult<Data>>, onSuccess: (data: Data) => unknown) {
      void run(async () => {
        setError(undefined);
        const result = await request();
        if (result.ok) await onSuccess(result.data);
        else setError(result.error);
      });
    },
  };
}
