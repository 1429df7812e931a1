// Plays videos from Bilibili in the phone's native player. Bilibili's public web API returns the
// addresses of the video files.
import { fieldsOf, numberOf, recordsOf, textOf, textsOf, type Fields } from '@/domain/fields';

import { BILIBILI, parseMediaUrl } from '../../videoSites';
import { bilibiliVideoId } from './videoLinks';

/** One address from which a video can be played, with the headers that its host requires. */
export interface BilibiliVideoSource {
  uri: string;
  headers: { Referer: string; 'User-Agent': string };
  contentType: 'progressive';
}

type Platform = 'ios' | 'android';

const USER_AGENTS: Record<Platform, string> = {
  android:
    'Mozilla/5.0 (Linux; Android 14) AppleWebKit/537.36 (KHTML, like Gecko) Chrome/124.0.0.0 Mobile Safari/537.36',
  ios: 'Mozilla/5.0 (iPhone; CPU iPhone OS 18_0 like Mac OS X) AppleWebKit/605.1.15 (KHTML, like Gecko) Version/18.0 Mobile/15E148 Safari/604.1',
};

function isSafeBilibiliMediaUrl(address: string): boolean {
  return parseMediaUrl(address) !== undefined;
}

/**
 * Returns the addresses from which a video can be played, the best one first. Rejects when there is
 * none.
 */
export async function resolveBilibiliNativeVideoSources(
  link: string,
  request: typeof fetch = fetch,
  platform: Platform = 'ios',
): Promise<BilibiliVideoSource[]> {
  const video = bilibiliVideoId(link);
  if (!video) throw new Error('BILIBILI_URL_INVALID');
  const headers = {
    Referer: `https://${BILIBILI.web}/`,
    'User-Agent': USER_AGENTS[platform],
  };

  /** The API reports failures in a successful response whose code is not 0. */
  async function ask(path: string, query: Record<string, string>, failure: string) {
    const address = `https://${BILIBILI.api}${path}?${new URLSearchParams(query)}`;
    const response = await request(address, { headers });
    if (!response.ok) throw new Error(failure);
    const body = fieldsOf(await response.json());
    return body.code === 0 ? fieldsOf(body.data) : undefined;
  }

  const details = await ask('/x/web-interface/view', video, 'BILIBILI_METADATA_UNAVAILABLE');
  const cid = textOf(details?.cid);
  const aid = numberOf(details?.aid ?? ('aid' in video ? Number(video.aid) : undefined));
  if (!cid || cid === '0' || (aid === undefined && 'aid' in video)) {
    throw new Error('BILIBILI_METADATA_INVALID');
  }

  const query = {
    cid,
    qn: '64',
    fnver: '0',
    fnval: '0',
    fourk: '0',
    platform: 'html5',
    ...('bvid' in video ? video : { avid: `${aid}` }),
  };
  const playback = await ask('/x/player/playurl', query, 'BILIBILI_PLAYBACK_UNAVAILABLE');
  const addresses = addressesIn(playback, platform).filter(isSafeBilibiliMediaUrl);
  if (addresses.length === 0) throw new Error('BILIBILI_PLAYBACK_INVALID');
  return [...new Set(addresses)].map((uri) => ({
    uri,
    headers: { ...headers },
    contentType: 'progressive',
  }));
}

function addressesIn(playback: Fields | undefined, platform: Platform): string[] {
  const [file] = recordsOf(playback?.durl);
  const first = textOf(file?.url).trim();
  const backups = textsOf(file?.backup_url).map((address) => address.trim());
  return platform === 'android' ? [...backups, first] : [first, ...backups];
}
