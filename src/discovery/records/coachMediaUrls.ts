import { BILIBILI, parseMediaUrl, YOUTUBE } from '../videoSites';

const YOUTUBE_ID = /^[\w-]{6,20}$/;
const BILIBILI_PATH = /^\/video\/([Bb][Vv][A-Za-z0-9]{6,20}|[Aa][Vv]\d{1,20})\/?$/;
const UPLOADS = '/storage/v1/object/sign/coach-onboarding/';
const MAX_DECODINGS = 4;

/**
 * Returns the normalized form of a public media address, or undefined if a coach's page must not
 * show it. Whether a video can be played is decided in `videoLinks.ts`, which accepts more.
 */
export function validatePublicMediaUrl(
  address: string,
  sourceType: string,
  coachId: string,
): string | undefined {
  const url = parseMediaUrl(address.trim());
  if (!url) return undefined;
  switch (sourceType.trim().toLowerCase()) {
    case 'youtube':
      return youtubeVideo(url);
    case 'bilibili':
      return bilibiliVideo(url);
    case 'upload':
      return isUploadOf(coachId, url) ? url.href : undefined;
    default:
      return undefined;
  }
}

function youtubeVideo(url: URL): string | undefined {
  const isVideoPage = url.host === YOUTUBE.web && url.pathname === '/watch' && !url.hash;
  const id = url.searchParams.get('v') ?? '';
  const namesOnlyVideo = [...url.searchParams.keys()].every((name) => name === 'v');
  if (!isVideoPage || !namesOnlyVideo || !YOUTUBE_ID.test(id)) return undefined;
  return `https://${YOUTUBE.web}/watch?v=${id}`;
}

function bilibiliVideo(url: URL): string | undefined {
  const id = BILIBILI_PATH.exec(url.pathname)?.[1];
  if (url.host !== BILIBILI.web || url.search || url.hash || !id) return undefined;
  return `https://${BILIBILI.web}/video/${id}/`;
}

function isUploadOf(coachId: string, url: URL): boolean {
  const path = decodeFully(url.pathname);
  const folder = `${UPLOADS}${coachId}/`;
  if (url.hash || !url.searchParams.get('token')) return false;
  if (!path?.startsWith(folder) || path.includes('\\')) return false;
  const parts = path.slice(folder.length).split('/');
  return parts.every((part) => part !== '' && part !== '.' && part !== '..');
}

/** Decodes repeatedly, because ".." can be hidden by encoding it several times. */
function decodeFully(path: string): string | undefined {
  let decoded = path;
  try {
    for (let round = 0; round < MAX_DECODINGS; round += 1) decoded = decodeURIComponent(decoded);
    return decoded;
  } catch {
    return undefined;
  }
}
