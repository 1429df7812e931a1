import { sessionIdOf } from '@/domain/sessionId';

/** Tells one sign-in from the next: the session id that the token names, else the token itself. */
export function stableSessionIdentifier(accessToken: string | null | undefined): string | null {
  return accessToken ? (sessionIdOf(accessToken) ?? accessToken) : null;
}
