/*
 * Draws a short text centred in a bordered, rounded shape.
 */
import { View } from 'react-native';

import { AppText } from '@/ui/content/AppText';
import { createStyles } from '@/ui/createStyles';
import { toneColors } from '@/ui/theme';

/** Shows a step number or a few letters in the same style as an icon. */
export function TextDisc({ text }: { text: string }) {
  const styles = useStyles();
  return (
    <View style={styles.disc}>
      <AppText maxFontSizeMultiplier={1.1} color="primary" style={styles.number} variant="small">
        {text}
      </AppText>
    </View>
  );
}

/**
 * The sizes are minimums: a single digit gives a circle of 36, and a longer text widens it into a
 * pill. The text may grow by at most 1.1 with the system's font size.
 */
const useStyles = createStyles(({ radius, spacing }) => ({
  disc: {
    minWidth: 36,
    minHeight: 36,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: spacing.space2,
    borderWidth: 1,
    borderColor: toneColors.info.border,
    borderRadius: radius.full,
    backgroundColor: toneColors.info.bg,
  },
  number: { fontWeight: '700' },
}));
