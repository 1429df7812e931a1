import type { ApiFailure } from '@/runtime/network/apiClient';
import { isNetworkError } from '@/runtime/network/networkFailure';

/** True if no response came from the service itself. The write may still have succeeded. */
export const lacksResponse = ({ error, status }: ApiFailure) =>
  [0, 502, 504].includes(status) || isNetworkError(error, 'invalid_response');

/**
 * True if the write may have succeeded. This includes internal errors of the service, which can
 * happen after the write.
 */
export const mayHaveSucceeded = (failure: ApiFailure) =>
  lacksResponse(failure) || failure.status >= 500;

/** True if the request was rejected before its content was checked, so it may succeed later. */
export const wasNotProcessed = ({ status }: ApiFailure) => [401, 408, 429].includes(status);
