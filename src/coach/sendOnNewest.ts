import { type CoachApiResult, VERSION_CONFLICT } from './coachApi';
import { isUnanswered } from './writeFailures';

/**
 * What the newest record says about a change: it contains the change, still allows it, conflicts
 * with it, or could not be loaded.
 */
type Standing = 'saved' | 'open' | 'contested' | 'unknown';

/**
 * Sends a change. If the response was lost or the record has a newer version, this loads the newest
 * record to decide whether to send the change once more, before a failure is reported. If the
 * newest record already contains the change, the result is a success without data.
 */
export async function sendOnNewest<Data>(
  send: () => Promise<CoachApiResult<Data>>,
  lookAtNewest: () => Promise<Standing>,
): Promise<CoachApiResult<Data | undefined>> {
  const result = await send();
  const isOutdated = !result.ok && result.error === VERSION_CONFLICT;
  if (result.ok || !(isOutdated || isUnanswered(result))) return result;
  const standing = await lookAtNewest();
  if (standing === 'saved') return { ok: true, data: undefined };
  return standing === 'open' ? send() : result;
}
