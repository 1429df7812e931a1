import { sessionIdOf } from '@/domain/sessionId';

/**
 * Identifies a session across token renewals: by the session id in the token, or by the token
 * itself if it has none.
 */
export function stableSessionIdentifier(accessToken: string | null | undefined): string | null {
  return accessToken ? (sessionIdOf(accessToken) ?? accessToken) : null;
}
