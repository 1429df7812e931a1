import { View, type ViewProps } from 'react-native';

import { createStyles } from '@/ui/createStyles';
import { type Tone, toneColors } from '@/ui/theme';

/** A tinted block that is also visible on a white sheet or card. */
export function Panel({ tone = 'neutral', style, ...view }: ViewProps & { tone?: Tone }) {
  const styles = useStyles();
  const { bg, border } = toneColors[tone];
  return (
    <View {...view} style={[styles.panel, { backgroundColor: bg, borderColor: border }, style]} />
  );
}

const useStyles = createStyles(({ radius, spacing }) => ({
  panel: { gap: spacing.space2, padding: spacing.space3, borderWidth: 1, borderRadius: radius.lg },
}));
