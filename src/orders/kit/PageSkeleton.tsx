import { View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { createStyles } from '@/ui/createStyles';
import { AppScreen } from '@/ui/layout/AppScreen';
import { Skeleton } from '@/ui/states/Skeleton';
import { useTheme } from '@/ui/theme';

/** A page of cards of these heights that is still loading. */
export function PageSkeleton({ heights }: { heights: readonly number[] }) {
  const { t } = useI18n();
  const { radius } = useTheme();
  const styles = useStyles();
  return (
    <AppScreen padded={false}>
      <View accessible aria-label={t('common.loading')} role="progressbar" style={styles.blocks}>
        {heights.map((height) => (
          <Skeleton key={height} height={height} radius={radius.lg} />
        ))}
      </View>
    </AppScreen>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  blocks: { gap: spacing.space3, padding: spacing.space4 },
}));
