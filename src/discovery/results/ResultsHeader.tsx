/*
 * Draws the top of the results: a card that sums up the search and a rail with two chips. The
 * summary and the sort order come from params, while the filter chip looks at the draft, so it
 * shows the filters as entered. Nothing here changes the search directly: the card and the filter
 * chip call onOpenFilters, the sort chip calls onOpenSort, and the parent reacts.
 */
import { View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { textForCount } from '@/i18n/textForCount';
import { unbroken } from '@/i18n/unbroken';
import { AppText } from '@/ui/content/AppText';
import { DetailPill } from '@/ui/content/DetailPill';
import { Icon, type IconName } from '@/ui/content/Icon';
import { IconDisc } from '@/ui/content/IconDisc';
import { AppPressable } from '@/ui/controls/AppPressable';
import { createStyles } from '@/ui/createStyles';
import { Rail } from '@/ui/lists/Rail';
import { cardSurface, surfaceColors, useTheme } from '@/ui/theme';

import { rangeText } from '../common/dateRange';
import { destinationName } from '../common/destinationNames';
import { ridersText, sortText } from '../common/searchTexts';
import { type FiltersDraft, hasFilters } from '../filters/filtersDraft';
import { type CoachSearchParams, DEFAULT_SEARCH_SORT } from '../searchParams';

interface ResultsHeaderProps {
  /** Undefined until it is known. */
  total: number | undefined;
  params: CoachSearchParams;
  /** The current filters, which may not be a valid search. */
  draft: FiltersDraft;
  onOpenFilters: () => void;
  onOpenSort: () => void;
}

/** The summary of the search and the number of results, with buttons that change the search. */
export function ResultsHeader({
  total,
  params,
  draft,
  onOpenFilters,
  onOpenSort,
}: ResultsHeaderProps) {
  const { locale, t } = useI18n();
  const { colors } = useTheme();
  const styles = useStyles();
  const { q, dateStart, dateEnd, riders, sort } = params;
  // Picks the wording for the count; the number itself is put in front of it in the pill. The 0
  // used for an unknown total is not seen, because the pill is left out then.
  const coaches = textForCount(t, locale, 'search.resultsCount', { count: total ?? 0 });
  // Destination, dates and riders, in that order. A missing destination or date range gets a text
  // of its own, so the summary has three parts for any search. An empty q counts as missing.
  const summary = [
    q ? destinationName(q, locale) : t('search.anyDestination'),
    unbroken(rangeText(locale, dateStart, dateEnd) ?? t('search.anyDate')),
    unbroken(ridersText(t, locale, riders)),
  ];
  // The whole card is one button, so the edit text inside it needs no handler. The pill depends on
  // undefined and not on a falsy total, so a search that finds 0 coaches still shows its count.
  return (
    <View style={styles.header}>
      <AppPressable onPress={onOpenFilters} style={styles.card}>
        <IconDisc icon="search" size={40} />
        <View style={styles.texts}>
          <View style={styles.line}>
            <AppText color="textSecondary" variant="caption">
              {t('search.resultsFor')}
            </AppText>
            {total === undefined ? null : (
              <DetailPill
                icon="shield-checkmark-outline"
                label={`${total} ${coaches}`}
                style={styles.count}
                tone="strong"
              />
            )}
            <View style={styles.edit}>
              <AppText color="primary" style={styles.editText} variant="small">
                {t('search.editSearch')}
              </AppText>
              <Icon color={colors.textLink} name="chevron-forward" size={14} />
            </View>
          </View>
          <AppText numberOfLines={2} variant="h3">
            {summary.join(' · ')}
          </AppText>
        </View>
      </AppPressable>
      <Rail>
        <QuickChip
          active={hasFilters(draft)}
          icon="options-outline"
          label={t('search.filterAction')}
          onPress={onOpenFilters}
        />
        <QuickChip
          active={sort !== DEFAULT_SEARCH_SORT}
          icon="swap-vertical-outline"
          label={`${t('search.sortAction')} · ${sortText(t, sort)}`}
          onPress={onOpenSort}
        />
      </Rail>
    </View>
  );
}

interface QuickChipProps {
  icon: IconName;
  label: string;
  active: boolean;
  onPress: () => void;
}

function QuickChip({ icon, label, active, onPress }: QuickChipProps) {
  const { colors } = useTheme();
  const styles = useStyles();
  // An active chip lays chipActive over the base style and replaces its border and background
  // colors. For an inactive one the array contains false, which React Native skips.
  return (
    <AppPressable onPress={onPress} style={[styles.chip, active && styles.chipActive]}>
      <Icon color={active ? colors.textLink : colors.textPrimary} name={icon} size={16} />
      <AppText
        color={active ? 'primary' : 'textPrimary'}
        numberOfLines={1}
        style={styles.chipText}
        variant="small"
      >
        {label}
      </AppText>
    </AppPressable>
  );
}

/**
 * The negative bottom margin of the header takes space1 off the gap to what follows. In the card,
 * texts fills the width beside the icon, and the auto margin of edit pushes it to the right end of
 * its line, also after wrapping.
 */
const useStyles = createStyles(({ colors, radius, spacing }) => ({
  header: { gap: spacing.space2, marginBottom: -spacing.space1 },
  card: {
    ...cardSurface,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-start',
    gap: spacing.space3,
    padding: spacing.space3,
  },
  texts: { flex: 1, gap: spacing.space1 },
  // The height of the count, so that the layout does not shift when it appears.
  line: {
    minHeight: 26,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignContent: 'center',
    alignItems: 'center',
    columnGap: spacing.space1,
  },
  count: { flexShrink: 0 },
  edit: { flexDirection: 'row', alignItems: 'center', marginLeft: 'auto' },
  editText: { fontWeight: '600' },
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.space1,
    paddingHorizontal: spacing.space3,
    borderWidth: 1,
    borderColor: colors.border,
    borderRadius: radius.full,
    backgroundColor: surfaceColors.card,
  },
  chipActive: { borderColor: colors.primary, backgroundColor: surfaceColors.selected },
  chipText: { fontWeight: '600' },
}));
