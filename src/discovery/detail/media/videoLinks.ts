// Determines which videos can be played. This accepts more addresses than a coach's page does. The
// functions return undefined for addresses that are not valid.
import { env } from '@/runtime/config/mobileEnv';

import { BILIBILI, parseMediaUrl, YOUTUBE } from '../../videoSites';

type VideoPlatform = 'youtube' | 'bilibili' | 'other';

/** Bilibili identifies each video by either of two ids. */
type BilibiliVideoId = { bvid: string } | { aid: string };

/** The page on which the embedded players are told to run. */
export const MOBILE_YOUTUBE_EMBED_ORIGIN = env.webBaseUrl.replace(/\/+$/, '');

const MIN_YOUTUBE_ID = 6;
const BILIBILI_VIDEO = /^\/video\/(?:(bv[a-z0-9]{6,20})|av(\d{1,20}))\/?$/i;

export function youtubeVideoId(link: string): string | undefined {
  const url = parseMediaUrl(link);
  const ids = url ? youtubeIdsIn(url) : [];
  return ids.find((id) => id !== undefined && id.length >= MIN_YOUTUBE_ID);
}

/** The places in which a YouTube link may contain the video's id, in order of priority. */
function youtubeIdsIn({ host, pathname, searchParams }: URL): (string | undefined)[] {
  const [, first, second] = pathname.split('/');
  switch (host) {
    case YOUTUBE.shortLinks:
      return [first];
    case YOUTUBE.web:
    case YOUTUBE.bareWeb:
    case YOUTUBE.mobileWeb:
      return [
        searchParams.get('v') ?? undefined,
        first === 'shorts' || first === 'embed' ? second : undefined,
      ];
    default:
      return [];
  }
}

export function bilibiliVideoId(link: string): BilibiliVideoId | undefined {
  const url = parseMediaUrl(link);
  // Short links are not supported: their target is only known after following them.
  const isVideoHost =
    url && [BILIBILI.web, BILIBILI.bareWeb, BILIBILI.mobileWeb].includes(url.host);
  const [, bvid, aid] = (isVideoHost && BILIBILI_VIDEO.exec(url.pathname)) || [];
  if (bvid) return { bvid };
  return aid ? { aid } : undefined;
}

export function videoPlatform(link: string, sourceType = ''): VideoPlatform {
  const type = sourceType.toLowerCase();
  if (type === 'youtube' || type === 'bilibili') return type;
  if (youtubeVideoId(link)) return 'youtube';
  return bilibiliVideoId(link) ? 'bilibili' : 'other';
}

export function getYouTubeEmbedUrl(link: string, autoplay = false): string | undefined {
  const id = youtubeVideoId(link);
  if (!id) return undefined;
  const query = new URLSearchParams({
    playsinline: '1',
    autoplay: autoplay ? '1' : '0',
    controls: '1',
    rel: '0',
    enablejsapi: '1',
    origin: MOBILE_YOUTUBE_EMBED_ORIGIN,
    widget_referrer: MOBILE_YOUTUBE_EMBED_ORIGIN,
  });
  return `https://${YOUTUBE.web}/embed/${encodeURIComponent(id)}?${query}`;
}

export function getBilibiliEmbedUrl(link: string, autoplay = false): string | undefined {
  const id = bilibiliVideoId(link);
  if (!id) return undefined;
  const query = new URLSearchParams({
    high_quality: '1',
    danmaku: '0',
    autoplay: autoplay ? '1' : '0',
    page: '1',
    ...id,
  });
  return `https://${BILIBILI.player}/player.html?${query}`;
}

/** Whether an embedded player may navigate to an address. */
export function isTrustedEmbeddedNavigation(address: string): boolean {
  if (address === 'about:blank') return true;
  const host = parseMediaUrl(address)?.host;
  const trusted = [new URL(MOBILE_YOUTUBE_EMBED_ORIGIN).host, YOUTUBE.web, BILIBILI.player];
  return host !== undefined && trusted.includes(host);
}
