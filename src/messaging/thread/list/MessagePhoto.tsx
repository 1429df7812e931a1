import { useState } from 'react';

import { OptimizedMediaImage } from '@/runtime/media/OptimizedMediaImage';
import { createStyles } from '@/ui/createStyles';

/** Each load signs the address anew. The picture stays with its first one for as long as that works. */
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
