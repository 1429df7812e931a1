import type { ApiResult } from '@/runtime/network/apiClient';

/** How long to wait before the single retry after a transient failure. */
export const MESSAGE_RETRY_DELAY_MS = 2_500;

export function isTransientMessageLoadFailure(result: ApiResult<unknown>): boolean {
  return !result.ok && ([0, 408, 425, 429].includes(result.status) || result.status >= 500);
}
