import { View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { AppButton } from '@/ui/AppButton';
import { AppText } from '@/ui/AppText';
import { createStyles } from '@/ui/createStyles';
import { IconDisc } from '@/ui/IconDisc';

import type { FiltersDraft } from '../filters/filtersDraft';

const MAX_ACTIONS = 3;

interface SearchEmptyRecoveryProps {
  /** The filters that found nobody. */
  draft: FiltersDraft;
  onClearPrice: () => void;
  onClearDate: () => void;
  onClearAll: () => void;
  onBackToSearch: () => void;
}

/** Says that nobody was found, and offers the ways on that promise most. */
export function SearchEmptyRecovery({
  draft,
  onClearPrice,
  onClearDate,
  onClearAll,
  onBackToSearch,
}: SearchEmptyRecoveryProps) {
  const { t } = useI18n();
  const styles = useStyles();
  const hasPrice = Boolean(draft.minPrice || draft.maxPrice);
  const hasDate = Boolean(draft.dateStart || draft.dateEnd);
  const actions = [
    hasPrice && (
      <AppButton key="price" label={t('search.emptyClearPrice')} onPress={onClearPrice} />
    ),
    hasDate && (
      <AppButton
        key="date"
        label={t('search.emptyClearDate')}
        onPress={onClearDate}
        variant="secondary"
      />
    ),
    <AppButton
      key="all"
      label={t('search.emptyViewAll')}
      onPress={onClearAll}
      variant="secondary"
    />,
    <AppButton
      key="search"
      label={t('search.emptyChangeDestination')}
      onPress={onBackToSearch}
      variant="secondary"
    />,
  ].filter(Boolean);
  return (
    <View style={styles.block}>
      <IconDisc icon="search" size={64} />
      <View style={styles.texts}>
        <AppText role="heading" style={styles.text} variant="h2">
          {t('search.emptyTitle')}
        </AppText>
        <AppText color="textSecondary" style={styles.text} variant="small">
          {t('search.emptyBody')}
        </AppText>
      </View>
      <View style={styles.actions}>{actions.slice(0, MAX_ACTIONS)}</View>
    </View>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  block: { alignItems: 'center', gap: spacing.space4, paddingVertical: spacing.space5 },
  texts: { gap: spacing.space1 },
  text: { textAlign: 'center' },
  actions: { alignSelf: 'stretch', gap: spacing.space2 },
}));
