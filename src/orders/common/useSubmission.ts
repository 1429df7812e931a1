import { useContext, useState } from 'react';

import { type ApiResult, isRefusal } from '@/runtime/network/apiClient';
import { useOneAtATime } from '@/runtime/useOneAtATime';

import { useOrderCopy } from '../orderCopy';
import { SheetRequestContext } from './SheetRequestContext';

/** Sends one request at a time. The error of a failed request is shown until the next one. */
export function useSubmission() {
  const { err } = useOrderCopy();
  const { busy, run } = useOneAtATime();
  const runRequest = useContext(SheetRequestContext);
  const [error, setError] = useState<string>();
  return {
    busy,
    errorText: error === undefined ? undefined : err(error),
    clearError: () => setError(undefined),
    send<Data>(request: () => Promise<ApiResult<Data>>, onSuccess: (data: Data) => unknown) {
      void run(async () => {
        setError(undefined);
        const result = await runRequest(request, (response) =>
          !response.ok && isRefusal(response) ? err(response.error) : undefined,
        );
        if (result.ok) await onSuccess(result.data);
        else setError(result.error);
      });
    },
  };
}
