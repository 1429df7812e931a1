import { View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { createStyles } from '@/ui/createStyles';
import { EmptyState } from '@/ui/states/EmptyState';
import { ErrorState } from '@/ui/states/ErrorState';
import { Skeleton } from '@/ui/states/Skeleton';

import { coachFailureText } from '../../coachFailureText';

interface NoReviewsProps {
  loading: boolean;
  error: string | undefined;
  onRetry: () => void;
}

/** Replaces the list while it loads, when it fails, or when it is empty. */
export function NoReviews({ loading, error, onRetry }: NoReviewsProps) {
  const { t } = useI18n();
  const styles = useStyles();
  if (loading) {
    return (
      <View accessible aria-label={t('common.loading')} role="progressbar" style={styles.blocks}>
        <Skeleton height={170} radius={18} />
        <Skeleton height={170} radius={18} />
      </View>
    );
  }
  if (error) return <ErrorState description={coachFailureText(t, error)} onRetry={onRetry} />;
  return (
    <EmptyState
      icon="star-outline"
      description={t('orders.coachReviews.emptyBody')}
      title={t('orders.coachReviews.emptyTitle')}
    />
  );
}

const useStyles = createStyles(({ spacing }) => ({ blocks: { gap: spacing.space3 } }));
