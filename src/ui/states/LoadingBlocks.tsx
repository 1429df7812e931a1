import { View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';

import { createStyles } from '../createStyles';
import { AppScreen } from '../layout/AppScreen';
import { useTheme } from '../theme';
import { Skeleton } from './Skeleton';

/** The page that is shown while its content loads, with a placeholder for each card. */
export function LoadingBlocks({ heights }: { heights: readonly number[] }) {
  const { t } = useI18n();
  const { radius } = useTheme();
  const styles = useStyles();
  return (
    <AppScreen>
      <View accessible aria-label={t('common.loading')} role="progressbar" style={styles.blocks}>
        {heights.map((height, index) => (
          <Skeleton key={index} height={height} radius={radius.lg} />
        ))}
      </View>
    </AppScreen>
  );
}

const useStyles = createStyles(({ spacing }) => ({ blocks: { gap: spacing.space3 } }));
