import {
  Image,
  type ImageErrorEventData,
  type ImageLoadEventData,
  type ImageProps,
} from 'expo-image';
import { useCallback, useEffect, useId, useMemo, useState } from 'react';
import { PixelRatio, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { env } from '../config/mobileEnv';
import { mobileNetworkRuntime } from '../network/mobileNetworkRuntime';
import { isCacheableMobileMediaUri, type MediaPrivacy, resolveMobileMediaUri } from './mediaCache';
import {
  type MediaVariant,
  resolveMobileMediaSource,
  selectMobileMediaRequest,
} from './mediaSource';
import { resolveBundledSystemAvatarSource } from './systemAvatars';

interface OptimizedMediaImageProps extends Omit<
  ImageProps,
  'cachePolicy' | 'contentFit' | 'source' | 'style'
> {
  uri?: string | null | undefined;
  /** Where the picture is shown, which decides the size that is requested. */
  variant: MediaVariant;
  privacy?: MediaPrivacy;
  placeholderColor?: string;
  /** The width in the layout, for styles that do not set it as a number. */
  displayWidth?: number;
  resizeMode?: 'contain' | 'cover';
  style?: StyleProp<ViewStyle>;
}

/**
 * A picture from the network, or a bundled avatar. Shows a plain box while it loads and when there
 * is none.
 */
export function OptimizedMediaImage({ uri, ...props }: OptimizedMediaImageProps) {
  const source = resolveMobileMediaSource(uri, env.webBaseUrl);
  const [round, setRound] = useState(0);
  const startOver = useCallback(() => setRound((last) => last + 1), []);
  // A new key starts a different picture with the placeholder again.
  return (
    <MediaFrame key={`${round} ${source}`} source={source} onRecovery={startOver} {...props} />
  );
}

function MediaFrame({
  source,
  variant,
  privacy = 'public',
  placeholderColor = '#E7EEF7',
  displayWidth,
  resizeMode,
  style,
  accessibilityLabel,
  onLoad,
  onError,
  onRecovery,
  ...imageProps
}: Omit<OptimizedMediaImageProps, 'uri'> & { source: string; onRecovery: () => void }) {
  const [status, setStatus] = useState<'loading' | 'loaded' | 'failed'>('loading');
  const id = useId();
  useEffect(
    () =>
      status === 'failed'
        ? mobileNetworkRuntime.subscribeForeground(`media:${id}`, onRecovery)
        : undefined,
    [id, onRecovery, status],
  );
  const avatar = resolveBundledSystemAvatarSource(source);
  const width = displayWidth ?? numericWidth(style);
  const { dpr } = selectMobileMediaRequest(variant, width, PixelRatio.get());
  // Memoized because parsing URLs is slow on a phone.
  const isCacheable = useMemo(
    () => !avatar && privacy === 'public' && isCacheableMobileMediaUri(source),
    [avatar, privacy, source],
  );
  const cachedUri = useCachedUri(isCacheable ? source : undefined, variant, dpr);
  const shownUri = isCacheable ? cachedUri : source;
  const picture = avatar ?? (shownUri ? { uri: shownUri } : undefined);

  const placeholder = { backgroundColor: placeholderColor };
  if (status === 'failed') return <View style={[style, placeholder]} />;
  return (
    <View
      style={[style, styles.frame, placeholder]}
      {...(accessibilityLabel && {
        accessible: true,
        role: 'img',
        'aria-label': accessibilityLabel,
      })}
    >
      {picture ? (
        <Image
          {...imageProps}
          // The surrounding view carries the label.
          accessibilityLabel=""
          source={picture}
          // The image library may cache only pictures that are already stored on the device.
          cachePolicy={avatar || shownUri !== source ? 'memory' : 'none'}
          contentFit={resizeMode ?? (avatar ? 'contain' : 'cover')}
          style={StyleSheet.absoluteFill}
          onLoad={(event: ImageLoadEventData) => {
            setStatus('loaded');
            onLoad?.(event);
          }}
          onError={(event: ImageErrorEventData) => {
            setStatus('failed');
            onError?.(event);
          }}
        />
      ) : null}
      {status === 'loading' ? <View style={[styles.cover, placeholder]} /> : null}
    </View>
  );
}

function numericWidth(style: StyleProp<ViewStyle>): number | undefined {
  const width = StyleSheet.flatten(style)?.width;
  return typeof width === 'number' ? width : undefined;
}

/** Returns the URI of a public picture's cached copy, or its own URL when it cannot be cached. */
function useCachedUri(source: string | undefined, variant: MediaVariant, dpr: number) {
  const [cachedUri, setCachedUri] = useState<string>();
  useEffect(() => {
    if (!source) return;
    let isCurrent = true;
    const show = (uri: string) => {
      if (isCurrent) setCachedUri(uri);
    };
    resolveMobileMediaUri(source, variant, 'public', { dpr }).then(show, () => show(source));
    return () => {
      isCurrent = false;
    };
  }, [source, variant, dpr]);
  return cachedUri;
}

const styles = StyleSheet.create({
  frame: { overflow: 'hidden' },
  cover: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
});
