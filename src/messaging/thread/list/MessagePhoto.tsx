import { useState } from 'react';

import { OptimizedMediaImage } from '@/runtime/media/OptimizedMediaImage';
import { AppPressable } from '@/ui/controls/AppPressable';
import { createStyles } from '@/ui/createStyles';

const MOST_WIDTH = 220;
const MOST_HEIGHT = 280;
/** Used until the picture has loaded, because the server does not tell its size. */
const USUAL_SHAPE = { width: 4, height: 3 };

interface Size {
  width: number;
  height: number;
}

/** The sizes of pictures that have loaded, so that they do not jump when they are shown again. */
const knownSizes = new Map<string, Size>();

function fitted({ width, height }: Size): Size {
  const scale = Math.min(MOST_WIDTH / width, MOST_HEIGHT / height);
  return { width: width * scale, height: height * scale };
}

export interface ShownPhoto {
  id: string;
  url: string;
  label: string;
}

interface MessagePhotoProps {
  photo: ShownPhoto;
  onPress: () => void;
  onLongPress: (() => void) | undefined;
}

/**
 * Shows the whole photo in its own shape. Each load returns a new signed URL. The picture keeps its
 * first URL for as long as it works, which avoids loading it again.
 */
export function MessagePhoto({ photo, onPress, onLongPress }: MessagePhotoProps) {
  const styles = useStyles();
  const { id, url, label } = photo;
  const [shown, setShown] = useState({ url, hasFailed: false });
  const [size, setSize] = useState(knownSizes.get(id) ?? USUAL_SHAPE);
  if (shown.hasFailed && shown.url !== url) setShown({ url, hasFailed: false });
  return (
    <AppPressable
      aria-label={label}
      onLongPress={onLongPress}
      onPress={onPress}
      style={styles.place}
    >
      <OptimizedMediaImage
        accessibilityLabel=""
        onError={() => setShown({ ...shown, hasFailed: true })}
        onLoad={({ source: { width, height } }) => {
          if (!(width > 0 && height > 0)) return;
          knownSizes.set(id, { width, height });
          setSize({ width, height });
        }}
        privacy="private"
        resizeMode="contain"
        style={[styles.photo, fitted(size)]}
        uri={shown.url}
        variant="thumbnail"
      />
    </AppPressable>
  );
}

const useStyles = createStyles(({ radius, spacing }) => ({
  place: { marginVertical: spacing.space1 },
  photo: { maxWidth: '100%', borderRadius: radius.md },
}));
