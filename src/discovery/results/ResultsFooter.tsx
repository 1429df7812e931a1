/*
 * Picks the end of the list from the search state: items is tested first, then hasMore, and
 * loadingMore changes just the button.
 */
import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { AppButton } from '@/ui/controls/AppButton';
import { createStyles } from '@/ui/createStyles';

import type { CoachSearchState } from './useCoachSearch';

interface ResultsFooterProps {
  search: CoachSearchState;
  onLoadMore: () => void;
}

/** Shown below the last coach: a button that loads more, or a note that there are no more. */
export function ResultsFooter({ search, onLoadMore }: ResultsFooterProps) {
  const { t } = useI18n();
  const styles = useStyles();
  const { items, hasMore, loadingMore } = search;
  // NoResults fills an empty list, and a note about the end of the results would contradict its
  // skeleton or error.
  if (items.length === 0) return null;
  if (!hasMore) {
    return (
      <AppText color="textSecondary" style={styles.end} variant="caption">
        {t('search.endOfResults')}
      </AppText>
    );
  }
  // The button keeps its place during a load and changes its label.
  return (
    <AppButton
      label={t(loadingMore ? 'search.loadingMore' : 'search.loadMore')}
      loading={loadingMore}
      onPress={onLoadMore}
      variant="secondary"
    />
  );
}

const useStyles = createStyles(({ spacing }) => ({
  end: { paddingVertical: spacing.space3, textAlign: 'center' },
}));
