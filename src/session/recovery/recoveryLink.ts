import { parseUrl } from '@/domain/parseUrl';
import { env } from '@/runtime/config/mobileEnv';

/** How password recovery interprets an incoming link. */
type RecoveryLink =
  | { kind: 'not_recovery' }
  | { kind: 'error'; reason: 'invalid' | 'expired' }
  | { kind: 'token_hash'; tokenHash: string };

const INVALID: RecoveryLink = { kind: 'error', reason: 'invalid' };
/** With these parameters, a link would sign the user in instead of asking for a new password. */
const SIGN_IN_PARAMETERS = ['code', 'access_token', 'refresh_token'];

export function parsePasswordRecoveryUrl(text: string): RecoveryLink {
  const url = parseUrl(text);
  if (!url) return /recovery/i.test(text) ? INVALID : { kind: 'not_recovery' };

  const query = url.searchParams;
  const fragment = new URLSearchParams(url.hash.slice(1));
  const parameter = (name: string) => query.get(name) ?? fragment.get(name);

  const isRecovery = parameter('type') === 'recovery';
  if (!isRecovery && !url.pathname.includes('recovery')) return { kind: 'not_recovery' };
  if (!isRecovery || !isRecoveryAddress(url)) return INVALID;

  const errorCode = parameter('error_code');
  if (errorCode !== null || parameter('error') !== null) {
    const isExpired = /expired/i.test(`${errorCode} ${parameter('error_description')}`);
    return isExpired ? { kind: 'error', reason: 'expired' } : INVALID;
  }

  // Servers can read a link's query but never its fragment, so the token is accepted only there.
  const tokenHash = fragment.get('token_hash');
  const isSafe =
    !query.has('token_hash') && SIGN_IN_PARAMETERS.every((name) => parameter(name) === null);
  return tokenHash && isSafe ? { kind: 'token_hash', tokenHash } : INVALID;
}

function isRecoveryAddress(url: URL): boolean {
  if (!isPlain(url)) return false;
  if (url.protocol === 'tarnova:') return url.host === 'auth' && url.pathname === '/recovery';
  const site = parseUrl(env.webBaseUrl);
  return (
    url.protocol === 'https:' &&
    site !== undefined &&
    isPlain(site) &&
    site.pathname === '/' &&
    url.origin === site.origin &&
    url.pathname === '/app/auth/recovery'
  );
}

function isPlain({ username, password, port }: URL): boolean {
  return !username && !password && !port;
}
