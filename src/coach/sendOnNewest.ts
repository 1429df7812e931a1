import { type CoachApiResult, VERSION_CONFLICT } from './coachApi';
import { isUnanswered } from './writeFailures';

/** How the newest record stands to a change: it holds it, can take it, or was changed in the same place. */
type Standing = 'saved' | 'open' | 'contested' | 'unknown';

/**
 * Sends a change. When its response was lost, or the record is newer than the change knew, the newest
 * record tells whether to send it once more, before anybody hears of a failure. The success of a
 * change that was found there has no data.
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
