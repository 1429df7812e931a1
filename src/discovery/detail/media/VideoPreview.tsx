/*
 * Picks one of three ways to play a video: a native player fed with resolved Bilibili file
 * addresses, the platform's own web player in an embedded page, or a native player given the
 * source address as it stands. The platform is derived first and the embed address second; a link
 * that yields no embed address falls through to the plain player. The two platform-specific
 * components replace themselves with VideoFailure when resolving or loading fails.
 */
import { useCallback, useState } from 'react';
import { Platform } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { VideoPlayer } from '@/platform/media/videoPlayer';
import { WebPage } from '@/platform/media/webView';
import { useLatestResult } from '@/runtime/useLatestResult';
import { Spinner } from '@/ui/states/Spinner';
import { useTheme } from '@/ui/theme';

import type { CoachDetailMediaItem } from '../../coachDetailTypes';
import { type BilibiliVideoSource, resolveBilibiliNativeVideoSources } from './bilibiliNativeVideo';
import {
  getBilibiliEmbedUrl,
  getYouTubeEmbedUrl,
  isTrustedEmbeddedNavigation,
  MOBILE_YOUTUBE_EMBED_ORIGIN,
  videoPlatform,
} from './videoLinks';
import { VideoFailure, VideoPanel } from './VideoPanel';

interface VideoPreviewProps {
  media: CoachDetailMediaItem;
}

/** Plays a video immediately, with the player that its platform needs. */
export function VideoPreview({ media }: VideoPreviewProps) {
  const { sourceUrl, sourceType } = media;
  const platform = videoPlatform(sourceUrl, sourceType);
  // Bilibili's API does not allow requests from browsers on other sites.
  if (platform === 'bilibili' && Platform.OS !== 'web') return <BilibiliVideo media={media} />;
  // Platform `other` also takes the Bilibili branch, but gets undefined there: a link with a
  // Bilibili id would already have been classed as `bilibili`. The `true` requests autoplay.
  const player =
    platform === 'youtube'
      ? getYouTubeEmbedUrl(sourceUrl, true)
      : getBilibiliEmbedUrl(sourceUrl, true);
  if (player) return <SitePlayer media={media} url={player} />;
  return <UploadedVideo address={sourceUrl} />;
}

function UploadedVideo({ address }: { address: string }) {
  // State keeps the array of the first render, so later renders hand the player the same object. A
  // new `address` therefore takes effect only after a fresh mount.
  const [sources] = useState([{ uri: address }]);
  return <VideoPlayer sources={sources} />;
}

/** Embeds the web player of a video platform. */
function SitePlayer({ media, url }: VideoPreviewProps & { url: string }) {
  const { t } = useI18n();
  const [failed, setFailed] = useState(false);
  // Nothing sets `failed` back to false, so the failure panel stays until the component is mounted
  // again.
  const fail = useCallback(() => setFailed(true), []);
  if (failed) return <VideoFailure media={media} />;
  // The origin constant has its trailing slashes stripped, so the referrer adds one back.
  return (
    <WebPage
      mayOpen={isTrustedEmbeddedNavigation}
      onFail={fail}
      referrer={`${MOBILE_YOUTUBE_EMBED_ORIGIN}/`}
      style={{ flex: 1 }}
      title={t('search.detailMediaVideo')}
      url={url}
    />
  );
}

function BilibiliVideo({ media }: VideoPreviewProps) {
  const { colors } = useTheme();
  // The link is the callback's only dependency, so a render for another reason does not hand the
  // hook a new function.
  const { sourceUrl } = media;
  // With "android", the backup hosts come first.
  const resolve = useCallback(
    (): Promise<BilibiliVideoSource[] | 'failed'> =>
      resolveBilibiliNativeVideoSources(sourceUrl, fetch, 'android').catch(() => 'failed'),
    [sourceUrl],
  );
  const sources = useLatestResult<BilibiliVideoSource[] | 'failed' | undefined>(resolve, undefined);
  // This check must precede the next one, because the string 'failed' is truthy as well. An array
  // is never empty here, since the resolver rejects instead, and undefined means that the result
  // is still pending.
  if (sources === 'failed') return <VideoFailure media={media} />;
  if (sources) return <VideoPlayer sources={sources} />;
  return (
    <VideoPanel media={media}>
      <Spinner color={colors.textOnPrimary} size="large" />
    </VideoPanel>
  );
}
