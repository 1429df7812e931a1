import { env } from '@/runtime/config/mobileEnv';
import { resolveMobileMediaSource } from '@/runtime/media/mediaSource';

/** The absolute URL of a path on the web origin. */
export function buildWebUrl(path: string): string {
  return env.webBaseUrl.replace(/\/+$/, '') + (path.startsWith('/') ? path : `/${path}`);
}

/** The absolute URL of an image or asset in a server record, or an empty string. */
export function resolveWebAssetUrl(value: string | null | undefined): string {
  return resolveMobileMediaSource(value, env.webBaseUrl);
}

/** Builds a query string without its "?", leaving out missing and empty values. */
export function queryOf(values: Record<string, string | number | null | undefined>): string {
  const query = new URLSearchParams();
  for (const [name, value] of Object.entries(values)) {
    if (value || value === 0) query.set(name, `${value}`);
  }
  return query.toString();
}
