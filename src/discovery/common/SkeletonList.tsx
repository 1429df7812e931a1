import { View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { createStyles } from '@/ui/createStyles';
import { Skeleton } from '@/ui/states/Skeleton';
import { cardSurface, useTheme } from '@/ui/theme';

const CARDS = [0, 1, 2, 3];

/** A placeholder for a list of coaches. */
export function SkeletonList() {
  const { t } = useI18n();
  const { radius } = useTheme();
  const styles = useStyles();
  return (
    <View accessible aria-busy aria-label={t('common.loading')} role="status" style={styles.list}>
      {CARDS.map((card) => (
        <View key={card} style={styles.card}>
          <Skeleton height={66} radius={22} width={66} />
          <View style={styles.bars}>
            <Skeleton height={18} width="70%" />
            <Skeleton height={14} width="50%" />
            <Skeleton height={14} width="90%" />
            <Skeleton height={22} radius={radius.full} width="60%" />
          </View>
        </View>
      ))}
    </View>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  list: { gap: spacing.space3 },
  card: {
    ...cardSurface,
    flexDirection: 'row',
    gap: spacing.space4,
    padding: spacing.space4,
  },
  bars: { flex: 1, gap: spacing.space2 },
}));
