import { fieldsOf } from '@/domain/fields';

/**
 * What tells one sign-in from the next, while its access token is refreshed: the session id that
 * the token names, else the token itself.
 */
export function stableSessionIdentifier(accessToken: string | null | undefined): string | null {
  if (!accessToken) return null;
  try {
    const claims = (accessToken.split('.')[1] ?? '').replaceAll('-', '+').replaceAll('_', '/');
    const { session_id: id } = fieldsOf(JSON.parse(atob(claims)));
    return typeof id === 'string' && id ? id : accessToken;
  } catch {
    return accessToken;
  }
}
