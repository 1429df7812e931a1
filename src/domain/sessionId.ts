import { fieldsOf } from './fields';

/**
 * Returns the id of the session that an access token belongs to, which stays the same when the
 * token is refreshed; null if the token does not contain it. The token's signature is not checked.
 */
export function sessionIdOf(accessToken: string): string | null {
  const payload = accessToken.split('.')[1] ?? '';
  const base64 = payload.replaceAll('-', '+').replaceAll('_', '/');
  const padded = base64.padEnd(Math.ceil(base64.length / 4) * 4, '=');
  try {
    const { session_id: id } = fieldsOf(JSON.parse(atob(padded)));
    return typeof id === 'string' && id ? id : null;
  } catch {
    return null;
  }
}
