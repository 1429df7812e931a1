/*
 * Frames one gallery example: a small heading with the component's name above a card that holds
 * the children.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';

import { AppText } from '../content/AppText';
import { createStyles } from '../createStyles';
import { cardSurface } from '../theme';

interface GallerySectionProps {
  /** The name of the component that is shown. */
  name: string;
  /**
   * Direct children are spaced by the card's gap. Items wrapped in a view of their own need a gap
   * there.
   */
  children: ReactNode;
}

export function GallerySection({ name, children }: GallerySectionProps) {
  const styles = useStyles();
  return (
    <View style={styles.section}>
      <AppText role="heading" variant="caption">
        {name}
      </AppText>
      <View style={styles.card}>{children}</View>
    </View>
  );
}

/**
 * The shared card look is spread first, so that the gap and padding set here win over it.
 */
const useStyles = createStyles(({ spacing }) => ({
  section: { gap: spacing.space1 },
  card: {
    ...cardSurface,
    gap: spacing.space3,
    padding: spacing.space4,
  },
}));
