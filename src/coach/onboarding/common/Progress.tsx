/*
 * Shows a label and a rounded percentage above a progress bar.
 */
import { View } from 'react-native';

import { AppText } from '@/ui/content/AppText';
import { createStyles } from '@/ui/createStyles';
import { ProgressBar } from '@/ui/states/ProgressBar';
import { journeyColors } from '@/ui/theme';

interface ProgressProps {
  /** Between 0 and 100. */
  value: number;
  label: string;
  /** Uses light colours, for dark backgrounds. */
  light?: boolean | undefined;
}

/**
 * The line of text is hidden from screen readers because the bar receives the same label and
 * value; otherwise they could announce both. Only the text is rounded: 66.6 reads as 67% while the
 * bar gets 66.6.
 */
export function Progress({ value, label, light = false }: ProgressProps) {
  const styles = useStyles();
  return (
    <View style={styles.progress}>
      <View aria-hidden style={styles.line}>
        <AppText style={[styles.label, light && styles.light]} variant="small">
          {label}
        </AppText>
        <AppText style={[styles.value, light && styles.light]} variant="small">
          {`${Math.round(value)}%`}
        </AppText>
      </View>
      <ProgressBar color={journeyColors.progress} label={label} onDark={light} percent={value} />
    </View>
  );
}

/**
 * `light` comes last in the style lists, so its colour wins over the default one.
 */
const useStyles = createStyles(({ colors, spacing }) => ({
  progress: { gap: spacing.space1 },
  line: { flexDirection: 'row', gap: spacing.space2 },
  label: { flex: 1 },
  value: { fontWeight: '700' },
  light: { color: colors.textOnPrimary },
}));
