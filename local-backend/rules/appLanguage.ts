import { text } from '../core/json';
import { LANGUAGES } from '../core/languages';
import type { State } from '../core/state';
import { findUser } from '../data/users';
import { type Call, sentRecord } from '../hosted/call';

/**
 * People read notifications in the language of their app. It tells us of a choice, but not that it
 * simply follows the device, so we also go by the language in which it asks for other texts.
 */
export async function noteAppLanguage(state: State, call: Call): Promise<void> {
  const { caller } = call.var;
  if (typeof caller === 'string') return;
  const isProcedure = call.req.path.startsWith('/rest/v1/rpc/');
  const asked = isProcedure ? (await sentRecord(call)).p_locale : call.req.query('locale');
  const user = findUser(state, caller.account.id);
  if (user && LANGUAGES.includes(text(asked))) user.preferred_language = text(asked);
}
