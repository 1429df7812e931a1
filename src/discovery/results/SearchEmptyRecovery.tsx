import { View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { AppButton } from '@/ui/AppButton';
import { AppText } from '@/ui/AppText';
import { createStyles } from '@/ui/createStyles';
import { Icon } from '@/ui/Icon';
import { surfaceColors, useTheme } from '@/ui/theme';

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
  const { colors } = useTheme();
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
      <View style={styles.icon}>
        <Icon color={colors.textLink} name="search" size={28} />
      </View>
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

const useStyles = createStyles(({ radius, spacing }) => ({
  block: { alignItems: 'center', gap: spacing.space4, paddingVertical: spacing.space5 },
  icon: {
    width: 64,
    height: 64,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.full,
    backgroundColor: surfaceColors.selected,
  },
  texts: { gap: spacing.space1 },
  text: { textAlign: 'center' },
  actions: { alignSelf: 'stretch', gap: spacing.space2 },
}));
