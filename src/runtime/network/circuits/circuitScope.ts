import { parseUrl } from '@/domain/parseUrl';

/**
 * The API area that shares a circuit breaker: the first segment of the path, or the first three
 * below `/api/mobile`, where each feature has an area of its own.
 */
export function circuitScope(url: string): string {
  const parsed = parseUrl(url);
  if (!parsed) return 'invalid-url';
  const parts = parsed.pathname.split('/').filter(Boolean);
  const isMobileApi = parts[0] === 'api' && parts[1] === 'mobile';
  return `${parsed.origin}/${parts.slice(0, isMobileApi ? 3 : 1).join('/')}`;
}
