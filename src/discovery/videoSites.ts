import { parseUrl } from '@/domain/parseUrl';

export const YOUTUBE = {
  web: 'www.youtube.com',
  bareWeb: 'youtube.com',
  mobileWeb: 'm.youtube.com',
  shortLinks: 'youtu.be',
  thumbnails: 'i.ytimg.com',
};

export const BILIBILI = {
  web: 'www.bilibili.com',
  bareWeb: 'bilibili.com',
  mobileWeb: 'm.bilibili.com',
  shortLinks: 'b23.tv',
  api: 'api.bilibili.com',
  player: 'player.bilibili.com',
  images: ['i0.hdslb.com', 'i1.hdslb.com', 'i2.hdslb.com'],
};

/**
 * Parses an https address without user name, password or port; returns undefined for all others.
 */
export function parseMediaUrl(text: string): URL | undefined {
  const url = parseUrl(text);
  const isPlain = url?.protocol === 'https:' && !url.username && !url.password && !url.port;
  return isPlain ? url : undefined;
}

export function youtubeThumbnailUrl(videoId: string): string {
  return `https://${YOUTUBE.thumbnails}/vi/${encodeURIComponent(videoId)}/hqdefault.jpg`;
}

/** Returns the address of a preview picture if it is hosted by Bilibili. */
export function bilibiliThumbnailPreviewUrl(value: unknown): string | undefined {
  const url = parseMediaUrl(String(value ?? '').trim());
  const isPicture =
    url && !url.hash && BILIBILI.images.includes(url.host) && url.pathname.startsWith('/bfs/');
  return isPicture ? url.href : undefined;
}
