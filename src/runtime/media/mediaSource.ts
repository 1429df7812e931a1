import { clamp } from '@/domain/clamp';

export const MOBILE_MEDIA_VARIANTS = {
  avatar: { width: 96, maxBytes: 40_960 },
  thumbnail: { width: 480, maxBytes: 102_400 },
  hero: { width: 1280, maxBytes: 307_200 },
};

export type MediaVariant = keyof typeof MOBILE_MEDIA_VARIANTS;

/** The pixel density to request, as a multiple of the variant's width. */
export interface MediaRequest {
  dpr: number;
}

const PUBLIC_MEDIA_PATH = '/api/public/media/';
const LEGACY_AVATAR_PATH = /(\/img\/avatars\/skier-0[1-6])\.svg(?=\?|$)/i;
const ABSOLUTE_URL = /^(https?:\/\/|data:|file:|blob:|content:)/i;
/**
 * A picture's path and version. Paths with "..", which could lead elsewhere, do not match. These URLs
 * are read as text, because parsing them is slow on a phone.
 */
const VERSIONED_MEDIA =
  /^\/api\/public\/media\/(?!.*(?:\.|%2[Ee]){2})[^?#\\\s]*\?(?:[^#]*&)?v=[\da-fA-F-]{36}(?![^&#])/;
const SIGNED_QUERY = /[?&](token|signature|sig|expires)=/i;

/** The absolute URL of a picture, or an empty string if there is none. */
export function resolveMobileMediaSource(uri: string | null | undefined, origin: string): string {
  const text = (uri ?? '').trim().replace(LEGACY_AVATAR_PATH, '$1.png');
  const base = origin.trim().replace(/\/+$/, '');
  if (!text || !base || ABSOLUTE_URL.test(text)) return text;
  return text.startsWith('/') ? `${base}${text}` : `${base}/${text}`;
}

/**
 * Whether the URL names a public picture whose content never changes, so that it can be cached.
 * Signed URLs are private and expire.
 */
export function isVersionedPublicMedia(url: string, origin: string): boolean {
  const site = origin.trim().replace(/\/+$/, '');
  const source = resolveMobileMediaSource(url, site);
  return (
    site.startsWith('https://') &&
    source.startsWith(site) &&
    VERSIONED_MEDIA.test(source.slice(site.length)) &&
    !SIGNED_QUERY.test(source)
  );
}

export function withMobileMediaVariant(url: string, variant: MediaVariant, dpr = 1): string {
  if (!ABSOLUTE_URL.test(url) || !url.includes(PUBLIC_MEDIA_PATH)) return url;
  const [path, query = ''] = url.replace(/#.*/, '').split('?');
  const kept = query.split('&').filter((pair) => pair && !/^(variant|dpr)=/.test(pair));
  return `${path}?${[...kept, `variant=${variant}`, `dpr=${dpr}`].join('&')}`;
}

/** Requests no more pixels than the screen can show. */
export function selectMobileMediaRequest(
  variant: MediaVariant,
  displayWidth: number | undefined,
  pixelRatio: number,
): MediaRequest {
  const { width } = MOBILE_MEDIA_VARIANTS[variant];
  const shownWidth = clamp(Math.ceil(displayWidth ?? width), 1, width);
  const pixels = shownWidth * clamp(pixelRatio, 1, 3);
  return { dpr: clamp(Math.ceil(pixels / width), 1, 3) };
}
