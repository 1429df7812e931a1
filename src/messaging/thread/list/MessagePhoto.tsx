import { useState } from 'react';

import { OptimizedMediaImage } from '@/runtime/media/OptimizedMediaImage';
import { createStyles } from '@/ui/createStyles';

/**
 * Each load returns a new signed URL. The picture keeps its first URL for as long as it works,
 * which avoids loading it again.
 */
export function MessagePhoto({ url, label }: { url: string; label: string }) {
  const styles = useStyles();
  const [shown, setShown] = useState({ url, hasFailed: false });
  if (shown.hasFailed && shown.url !== url) setShown({ url, hasFailed: false });
  return (
    <OptimizedMediaImage
      accessibilityLabel={label}
      onError={() => setShown({ ...shown, hasFailed: true })}
      privacy="private"
      style={styles.photo}
      uri={shown.url}
      variant="thumbnail"
    />
  );
}

const useStyles = createStyles(({ radius, spacing }) => ({
  photo: {
    width: 220,
    maxWidth: '100%',
    height: 160,
    marginVertical: spacing.space1,
    borderRadius: radius.md,
  },
}));
