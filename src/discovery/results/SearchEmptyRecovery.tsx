/*
 * Lists possible ways out of an empty result, keeps those that apply to the draft and shows the
 * first few as buttons. It changes no filters itself: each button calls a handler from the parent.
 */
import { View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { AppButton } from '@/ui/controls/AppButton';
import { createStyles } from '@/ui/createStyles';
import { EmptyState } from '@/ui/states/EmptyState';

import type { FiltersDraft } from '../filters/filtersDraft';

const MAX_WAYS = 3;

interface SearchEmptyRecoveryProps {
  /** The filters that matched nobody. */
  draft: FiltersDraft;
  onClearPrice: () => void;
  onClearDate: () => void;
  onClearAll: () => void;
  onBackToSearch: () => void;
}

/** Explains that no coach was found and suggests changes that are likely to help. */
export function SearchEmptyRecovery({
  draft,
  onClearPrice,
  onClearDate,
  onClearAll,
  onBackToSearch,
}: SearchEmptyRecoveryProps) {
  const { t } = useI18n();
  const styles = useStyles();
  const { minPrice, maxPrice, dateStart, dateEnd, riders } = draft;
  // The order is the priority, because the list is cut after three. With a price and a date set,
  // the buttons are price, date and view all, and changing the destination drops out. With neither
  // set, the last two remain.
  const ways = [
    { text: 'search.emptyClearPrice', applies: Boolean(minPrice || maxPrice), go: onClearPrice },
    { text: 'search.emptyClearDate', applies: Boolean(dateStart || dateEnd), go: onClearDate },
    { text: 'search.emptyViewAll', applies: true, go: onClearAll },
    { text: 'search.emptyChangeDestination', applies: true, go: onBackToSearch },
  ] as const;
  // Only the price button is primary, so without a price filter all the buttons are secondary.
  return (
    <EmptyState
      description={t(riders > 1 ? 'search.emptyBodyForGroup' : 'search.emptyBody')}
      icon="search-outline"
      title={t('search.emptyTitle')}
    >
      <View style={styles.ways}>
        {ways
          .filter(({ applies }) => applies)
          .slice(0, MAX_WAYS)
          .map(({ text, go }) => (
            <AppButton
              key={text}
              label={t(text)}
              onPress={go}
              variant={text === 'search.emptyClearPrice' ? 'primary' : 'secondary'}
            />
          ))}
      </View>
    </EmptyState>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  ways: { alignSelf: 'stretch', gap: spacing.space2 },
}));
