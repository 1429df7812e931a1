import type { ApiResult } from '@/runtime/network/apiClient';
import { networkFailure } from '@/runtime/network/networkFailure';
import { signedInUserSignal } from '@/runtime/network/requestOwnership';

import { VERSION_CONFLICT } from './callCoachApi';
import { lacksResponse } from './writeFailures';

/**
 * What the newest record says about a change: it contains the change, still allows it, conflicts
 * with it, or could not be loaded.
 */
type ChangeStatus = 'saved' | 'open' | 'conflict' | 'unknown';

/**
 * Sends a change. If the response was lost or the record has a newer version, this loads the newest
 * record to decide whether to send the change once more, before a failure is reported. If the
 * newest record already contains the change, the result is a success without data. A change that had
 * to wait passes the signal of the user who made it.
 */
export async function sendOnNewest<Data>(
  send: () => Promise<ApiResult<Data>>,
  checkNewest: () => Promise<ChangeStatus>,
  userSignal = signedInUserSignal(),
): Promise<ApiResult<Data | undefined>> {
  if (userSignal.aborted) return networkFailure('aborted');
  const result = await send();
  const isOutdated = !result.ok && result.error === VERSION_CONFLICT;
  if (result.ok || !(isOutdated || lacksResponse(result))) return result;
  const status = await checkNewest();
  // The next user's record must not receive the change.
  if (userSignal.aborted) return result;
  if (status === 'saved') return { ok: true, data: undefined };
  return status === 'open' ? send() : result;
}
