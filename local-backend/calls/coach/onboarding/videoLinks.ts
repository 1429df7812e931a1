import { parseUrl } from '../../../../src/domain/parseUrl';
import { text } from '../../../core/json';
import { refusal } from '../../../core/Refusal';

function youtubeId(url: URL, host: string): string | undefined {
  if (host === 'youtu.be') return url.pathname.slice(1);
  if (host !== 'youtube.com') return undefined;
  if (url.pathname === '/watch') return url.searchParams.get('v') ?? undefined;
  return /^\/(?:shorts|embed|live)\/([^/]+)/.exec(url.pathname)?.[1];
}

/**
 * Short Bilibili links work only if they contain the video's id, because nothing is looked up
 * online here.
 */
function bilibiliId(url: URL, host: string): string | undefined {
  if (host !== 'bilibili.com' && host !== 'b23.tv') return undefined;
  return /^(?:\/video)?\/(BV[a-z0-9]{6,20}|av\d{1,20})\/?$/i.exec(url.pathname)?.[1];
}

/** Converts a shared video link to the form that a coach's page can show. */
export function normalizedVideo(link: unknown) {
  const url = parseUrl(text(link));
  if (url && /^https?:$/.test(url.protocol)) {
    const host = url.host.replace(/^(www|m)\./, '');
    const youtube = youtubeId(url, host) ?? '';
    if (/^[\w-]{6,20}$/.test(youtube)) {
      return { source: 'youtube', location: `https://www.youtube.com/watch?v=${youtube}` } as const;
    }
    const bilibili = bilibiliId(url, host);
    if (bilibili) {
      return {
        source: 'bilibili',
        location: `https://www.bilibili.com/video/${bilibili}/`,
      } as const;
    }
  }
  throw refusal(400, 'INVALID_INTRO_VIDEO_URL');
}
