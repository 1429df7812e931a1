/**
 * The API area that shares a circuit breaker: the first segment of the path, or the first three
 * below `/api/mobile`, where each feature has an area of its own.
 */
export function circuitScope(url: string): string {
  // Not parsed as a URL, which is slow on a phone.
  const [, origin, path = ''] = /^(https?:\/\/[^/?#]+)([^?#]*)/.exec(url) ?? [];
  if (!origin) return 'invalid-url';
  const parts = path.split('/').filter(Boolean);
  const isMobileApi = parts[0] === 'api' && parts[1] === 'mobile';
  return `${origin}/${parts.slice(0, isMobileApi ? 3 : 1).join('/')}`;
}
