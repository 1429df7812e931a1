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

/** Reads an https address that carries no user name, password or port; gives nothing for others. */
export function parseMediaUrl(text: string): URL | undefined {
  const url = parseUrl(text);
  const isPlain = url?.protocol === 'https:' && !url.username && !url.password && !url.port;
  return isPlain ? url : undefined;
}

export function youtubeThumbnailUrl(videoId: string): string {
  return `https://${YOUTUBE.thumbnails}/vi/${encodeURIComponent(videoId)}/hqdefault.jpg`;
}

/** The address of a preview picture, if it is one of Bilibili's own. */
export function bilibiliThumbnailPreviewUrl(value: unknown): string | undefined {
  const url = parseMediaUrl(String(value ?? '').trim());
  const isPicture =
    url && !url.hash && BILIBILI.images.includes(url.host) && url.pathname.startsWith('/bfs/');
  return isPicture ? url.href : undefined;
}
