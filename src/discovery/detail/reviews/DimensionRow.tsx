import { View } from 'react-native';

import { clamp } from '@/domain/clamp';
import { AppText } from '@/ui/content/AppText';
import { createStyles } from '@/ui/createStyles';

const TOP = 10;

interface DimensionRowProps {
  label: string;
  /** Out of 10. */
  value: number | undefined;
}

/** The rating of one aspect. */
export function DimensionRow({ label, value = 0 }: DimensionRowProps) {
  const styles = useStyles();
  const share = clamp(value / TOP, 0, 1);
  return (
    <View style={styles.row}>
      <View style={styles.texts}>
        <AppText style={styles.label} variant="small">
          {label}
        </AppText>
        <AppText color="textSecondary" variant="small">
          <AppText style={styles.value} variant="small">
            {value ? value.toFixed(1) : '-'}
          </AppText>
          {` / ${TOP}`}
        </AppText>
      </View>
      <View style={styles.track}>
        <View style={[styles.bar, { width: `${share * 100}%` }]} />
      </View>
    </View>
  );
}

const useStyles = createStyles(({ colors, radius, spacing }) => ({
  row: { gap: spacing.space1 },
  texts: { flexDirection: 'row', gap: spacing.space3 },
  label: { flex: 1 },
  value: { fontWeight: '700' },
  track: {
    height: 6,
    borderRadius: radius.full,
    backgroundColor: colors.border,
    overflow: 'hidden',
  },
  bar: { height: '100%', borderRadius: radius.full, backgroundColor: colors.primary },
}));
