/*
 * Renders a section's heading with an optional element at the end of its line and an optional
 * caption below.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';

import { AppText } from '@/ui/AppText';
import { createStyles } from '@/ui/createStyles';

interface SectionTitleProps {
  title: string;
  subtitle?: string | undefined;
  /** Stands at the end of the title's line. */
  trailing?: ReactNode;
}

export function SectionTitle({ title, subtitle, trailing }: SectionTitleProps) {
  const styles = useStyles();
  // An empty subtitle is treated like a missing one and renders no caption.
  return (
    <View>
      <View style={styles.line}>
        <AppText role="heading" style={styles.title} variant="h2">
          {title}
        </AppText>
        {trailing}
      </View>
      {subtitle ? (
        <AppText color="textSecondary" variant="caption">
          {subtitle}
        </AppText>
      ) : null}
    </View>
  );
}

/**
 * The title takes the free width, which pushes the trailing element to the end.
 */
const useStyles = createStyles(({ spacing }) => ({
  line: { flexDirection: 'row', alignItems: 'center', gap: spacing.space2 },
  title: { flex: 1 },
}));
