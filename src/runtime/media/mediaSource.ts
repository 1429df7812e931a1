import { clamp } from '@/domain/clamp';
import { parseUrl } from '@/domain/parseUrl';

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
const VERSION = /^[\da-f-]{36}$/i;
const SIGNED_QUERY = /[?&](token|signature|sig|expires)=/i;

/** The absolute URL of a picture, or an empty string if there is none. */
export function resolveMobileMediaSource(uri: string | null | undefined, origin: string): string {
  const text = (uri ?? '').trim().replace(LEGACY_AVATAR_PATH, '$1.png');
  const base = origin.trim().replace(/\/+$/, '');
  if (!text || !base || ABSOLUTE_URL.test(text)) return text;
  return text.startsWith('/') ? `${base}${text}` : `${base}/${text}`;
}

const origins = new Map<string, string | undefined>();

/** Cached because every picture asks for the same site, and parsing URLs is slow on a phone. */
function originOf(site: string): string | undefined {
  if (!origins.has(site)) origins.set(site, parseUrl(site)?.origin);
  return origins.get(site);
}

/**
 * Whether the URL names a public picture whose content never changes, so that it can be cached.
 * Signed URLs are private and expire.
 */
export function isVersionedPublicMedia(url: string, origin: string): boolean {
  const site = originOf(origin);
  const media = site === undefined ? undefined : parseUrl(url, site);
  return (
    media?.protocol === 'https:' &&
    media.origin === site &&
    media.pathname.startsWith(PUBLIC_MEDIA_PATH) &&
    VERSION.test(media.searchParams.get('v') ?? '') &&
    !SIGNED_QUERY.test(media.search)
  );
}

export function withMobileMediaVariant(url: string, variant: MediaVariant, dpr = 1): string {
  const media = url.includes(PUBLIC_MEDIA_PATH) ? parseUrl(url) : undefined;
  if (!media) return url;
  media.searchParams.set('variant', variant);
  media.searchParams.set('dpr', `${dpr}`);
  return media.href;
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
