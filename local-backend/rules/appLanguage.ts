import { text } from '../core/json';
import { LANGUAGES } from '../core/languages';
import type { State } from '../core/State';
import { findUser } from '../data/users';
import { type Call, jsonBody } from '../hosted/call';

/**
 * Notifications use the language of the app. The app reports an explicit choice of language, but
 * not one that follows the device, so this also reads the locale of other requests.
 */
export async function noteAppLanguage(state: State, call: Call): Promise<void> {
  const { caller } = call.var;
  if (typeof caller === 'string') return;
  const isProcedure = call.req.path.startsWith('/rest/v1/rpc/');
  const locale = isProcedure ? (await jsonBody(call)).p_locale : call.req.query('locale');
  const user = findUser(state, caller.account.id);
  if (user && LANGUAGES.includes(text(locale))) user.preferred_language = text(locale);
}
