/*
 * Fills the saved list when it has nothing to show. A message with a button leads to the search,
 * and below it up to three recently viewed coaches are offered as shortcuts. Data comes in through
 * props: the parent supplies the recent coaches and decides what opening one does. Just the button
 * navigates by itself, since it leads to another tab.
 */
import { View } from 'react-native';

import { useCurrency } from '@/i18n/CurrencyProvider';
import { useI18n } from '@/i18n/I18nProvider';
import { openTabPage } from '@/navigation/rootNavigation';
import { AppText } from '@/ui/content/AppText';
import { Icon } from '@/ui/content/Icon';
import { IconDisc } from '@/ui/content/IconDisc';
import { AppPressable } from '@/ui/controls/AppPressable';
import { createStyles } from '@/ui/createStyles';
import { EmptyState } from '@/ui/states/EmptyState';
import { cardSurface, useTheme } from '@/ui/theme';

import type { RecentlyViewedCoach } from '../recent/recentlyViewed';

/**
 * Further entries are cut off, not scrolled to.
 */
const MAX_RECENT = 3;

interface SavedEmptyStateProps {
  /** True when there are saved coaches, but none that match the filter. */
  isFiltered: boolean;
  /**
   * Shown in the given order, so the coaches to prefer must come first. If empty, the heading is
   * left out as well.
   */
  recentlyViewed: RecentlyViewedCoach[];
  onOpenCoach: (id: string) => void;
}

/** Invites the user to find coaches and lists the recently viewed ones. */
export function SavedEmptyState(props: SavedEmptyStateProps) {
  const { t } = useI18n();
  const styles = useStyles();
  const { isFiltered, recentlyViewed, onOpenCoach } = props;
  // Both cases share the button, but a filter without matches gets a search icon and its own
  // title. The description is dropped there, because it is meant for a list that has no coaches at
  // all.
  return (
    <View>
      <EmptyState
        icon={isFiltered ? 'search-outline' : 'heart-outline'}
        actionLabel={t('navigation.saved.action')}
        description={isFiltered ? undefined : t('navigation.saved.emptyDescription')}
        onAction={() => openTabPage({ tab: 'SearchTab', screen: 'SearchEntry' })}
        title={t(isFiltered ? 'search.emptyTitle' : 'navigation.saved.title')}
      />
      {recentlyViewed.length > 0 ? (
        <View style={styles.recent}>
          <AppText role="heading" variant="h3">
            {t('search.recentlyViewedTitle')}
          </AppText>
          {recentlyViewed.slice(0, MAX_RECENT).map((coach) => (
            <RecentCoachRow
              key={coach.coachId}
              coach={coach}
              onPress={() => onOpenCoach(coach.coachId)}
            />
          ))}
        </View>
      ) : null}
    </View>
  );
}

interface RecentCoachRowProps {
  coach: RecentlyViewedCoach;
  onPress: () => void;
}

/**
 * The whole row is the button; the chevron is just a hint.
 */
function RecentCoachRow({ coach: { name, privatePriceJpy }, onPress }: RecentCoachRowProps) {
  const { t } = useI18n();
  const { formatJpy } = useCurrency();
  const { colors } = useTheme();
  const styles = useStyles();
  // The name is limited to one line, so a long one cannot stretch the row. A coach whose price is
  // missing or 0 is labelled as new instead of showing a price of zero.
  return (
    <AppPressable onPress={onPress} style={styles.row}>
      <IconDisc icon="person-outline" size={40} />
      <View style={styles.texts}>
        <AppText numberOfLines={1} variant="h3">
          {name}
        </AppText>
        <AppText color="textSecondary" variant="small">
          {privatePriceJpy
            ? formatJpy(privatePriceJpy) + t('search.pricePerHour')
            : t('search.newCoach')}
        </AppText>
      </View>
      <Icon color={colors.textSecondary} name="chevron-forward" />
    </AppPressable>
  );
}

/**
 * The texts take up the remaining width, which keeps the chevron at the right edge even for short
 * names.
 */
const useStyles = createStyles(({ spacing }) => ({
  recent: { gap: spacing.space3 },
  row: {
    ...cardSurface,
    minHeight: 64,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-start',
    gap: spacing.space3,
    padding: spacing.space3,
  },
  texts: { flex: 1 },
}));
