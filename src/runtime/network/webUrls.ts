import { env, isWebApiConfigured } from '@/runtime/config/mobileEnv';

const LEGACY_AVATAR = /(\/img\/avatars\/skier-0[1-6])\.svg(?=$|\?)/i;

/** The absolute URL of a path on the web origin. */
export function buildWebUrl(path: string): string {
  if (!isWebApiConfigured) throw new Error('The web origin setting is not configured.');
  return env.webBaseUrl.replace(/\/+$/, '') + (path.startsWith('/') ? path : `/${path}`);
}

function isAbsolute(reference: string): boolean {
  return /^https?:\/\//i.test(reference) || /^(data|file):/.test(reference);
}

/** The absolute URL of an image or asset that a server record names, or the empty text. */
export function resolveWebAssetUrl(value: string | null | undefined): string {
  const reference = (value ?? '').trim().replace(LEGACY_AVATAR, '$1.png');
  if (reference === '' || isAbsolute(reference)) return reference;
  try {
    return buildWebUrl(reference);
  } catch {
    return reference;
  }
}
