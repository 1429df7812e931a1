import { useCallback, useMemo, useState } from 'react';
import { View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import type { CoachReview } from '@/orders/reviewRecords';
import { IconDisc } from '@/ui/content/IconDisc';
import { SectionTitle } from '@/ui/content/SectionTitle';
import { SegmentedTabs } from '@/ui/controls/SegmentedTabs';
import { createStyles } from '@/ui/createStyles';
import { AppScreen } from '@/ui/layout/AppScreen';
import { RefreshableList } from '@/ui/lists/RefreshableList';

import { CoachReviewCard } from './CoachReviewCard';
import { InsightsHero } from './InsightsHero';
import { InsightsPanel } from './InsightsPanel';
import { NoReviews } from './NoReviews';
import { ReplySheet } from './ReplySheet';
import { ReplySuggestion } from './ReplySuggestion';
import { useOwnReviews } from './useOwnReviews';

/** The reviews by students, and the coach's public replies. */
export function CoachReviewsFeatureScreen() {
  const { t } = useI18n();
  const styles = useStyles();
  const { reviews, insights, loading, error, retry } = useOwnReviews();
  const [filter, setFilter] = useState<'all' | 'pending'>('all');
  const [replyTarget, setReplyTarget] = useState<CoachReview>();
  const lists = useMemo(
    () => ({ all: reviews, pending: reviews.filter(({ reply }) => !reply) }),
    [reviews],
  );
  const renderReview = useCallback(
    ({ item }: { item: CoachReview }) => <CoachReviewCard onReply={setReplyTarget} review={item} />,
    [],
  );

  const header = (
    <View style={styles.header}>
      <SectionTitle
        subtitle={t('orders.coachReviews.subtitle')}
        title={t('orders.coachReviews.title')}
        trailing={<IconDisc icon="sparkles-outline" />}
        variant="h1"
      />
      {insights ? (
        <>
          <InsightsHero insights={insights} />
          <InsightsPanel insights={insights} />
          <ReplySuggestion
            count={insights.pendingReplyCount}
            onPress={() => setFilter('pending')}
          />
        </>
      ) : null}
      <SegmentedTabs
        onSelect={setFilter}
        selected={filter}
        tabs={(['all', 'pending'] as const).map((value) => ({
          value,
          label: `${t(`orders.coachReviews.${value}`)} ${lists[value].length}`,
        }))}
      />
    </View>
  );

  return (
    <AppScreen padded={false} scroll={false}>
      <RefreshableList
        ListEmptyComponent={<NoReviews error={error} loading={loading} onRetry={retry} />}
        ListHeaderComponent={header}
        contentContainerStyle={styles.content}
        data={lists[filter]}
        initialNumToRender={6}
        keyExtractor={({ id }) => id}
        keyboardShouldPersistTaps="handled"
        onRefresh={retry}
        refreshing={loading}
        renderItem={renderReview}
        windowSize={7}
      />
      {replyTarget ? (
        <ReplySheet onClose={() => setReplyTarget(undefined)} review={replyTarget} />
      ) : null}
    </AppScreen>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  content: { gap: spacing.space3, padding: spacing.space4 },
  header: { gap: spacing.space3 },
}));
