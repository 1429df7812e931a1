import { Image } from 'expo-image';
import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { files } from '@/platform/files/files';
import { useNewestAnswer } from '@/runtime/useNewestAnswer';
import { Icon, type IconName } from '@/ui/content/Icon';
import { createStyles } from '@/ui/createStyles';
import { toneColors } from '@/ui/theme';

interface ThumbnailProps {
  /** A file of the device, or an address. */
  uri: string | undefined;
  /** Shows without a picture, or while it cannot be drawn. */
  icon: IconName;
  label?: string | undefined;
  size?: number | undefined;
}

/** A small square picture of which the image library keeps no copy: it may be private. */
export function Thumbnail({ uri, icon, label, size = 56 }: ThumbnailProps) {
  const styles = useStyles();
  const ask = useMemo(() => async () => uri && files.viewableUri(uri).catch(() => ''), [uri]);
  const viewable = useNewestAnswer(ask, undefined);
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
