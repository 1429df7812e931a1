import { Image } from 'expo-image';
import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { files } from '@/platform/files/files';
import { useLatestResult } from '@/runtime/useLatestResult';
import { Icon, type IconName } from '@/ui/content/Icon';
import { createStyles } from '@/ui/createStyles';
import { toneColors } from '@/ui/theme';

interface ThumbnailProps {
  /** The URI of a local file or of a remote image. */
  uri: string | undefined;
  /** Shown if there is no picture or if it cannot be displayed. */
  icon: IconName;
  label?: string | undefined;
  size?: number | undefined;
}

/** A small square picture. It bypasses the image cache, because it may be private. */
export function Thumbnail({ uri, icon, label, size = 56 }: ThumbnailProps) {
  const styles = useStyles();
  const load = useMemo(() => async () => uri && files.viewableUri(uri).catch(() => ''), [uri]);
  const viewable = useLatestResult(load, undefined);
  const [broken, setBroken] = useState<string>();
  return (
    <View
      {...(label && { accessible: true, role: 'img', 'aria-label': label })}
      style={[styles.tile, { width: size, height: size }]}
    >
      <Icon color={toneColors.info.text} name={icon} size={24} />
      {viewable && viewable !== broken ? (
        <Image
          accessibilityLabel=""
          cachePolicy="none"
          contentFit="cover"
          onError={() => setBroken(viewable)}
          source={{ uri: viewable }}
          style={StyleSheet.absoluteFill}
        />
      ) : null}
    </View>
  );
}

const useStyles = createStyles(({ radius }) => ({
  tile: {
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.md,
    backgroundColor: toneColors.info.bg,
    overflow: 'hidden',
  },
}));
