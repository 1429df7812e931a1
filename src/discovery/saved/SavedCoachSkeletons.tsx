/*
 * Shows two placeholder cards in place of the saved coaches while they load. Both parts share one
 * set of styles, and the cards use the common card surface, so the layout changes little when real
 * content arrives.
 */
import { View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { createStyles } from '@/ui/createStyles';
import { Skeleton } from '@/ui/states/Skeleton';
import { cardSurface } from '@/ui/theme';

export function SavedCoachSkeletons() {
  const styles = useStyles();
  return (
    <View style={styles.list}>
      <SavedCoachCardSkeleton />
      <SavedCoachCardSkeleton />
    </View>
  );
}

function SavedCoachCardSkeleton() {
  const { t } = useI18n();
  const styles = useStyles();
  // Grouped as one accessible element, so a screen reader announces a loading status instead of
  // the separate bars. The radius of 36 is half of 72, which makes the first shape a circle.
  return (
    <View accessible aria-busy aria-label={t('common.loading')} role="status" style={styles.card}>
      <View style={styles.head}>
        <Skeleton height={72} radius={36} width={72} />
        <View style={styles.bars}>
          <Skeleton height={20} width="55%" />
          <Skeleton height={14} width="38%" />
          <Skeleton height={14} width="72%" />
        </View>
      </View>
      <Skeleton height={14} width="88%" />
      <Skeleton height={14} width="64%" />
    </View>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  list: { gap: spacing.space3 },
  card: {
    ...cardSurface,
    gap: spacing.space3,
    padding: spacing.space4,
  },
  head: { flexDirection: 'row', alignItems: 'center', gap: spacing.space4 },
  bars: { flex: 1, gap: spacing.space2 },
}));
