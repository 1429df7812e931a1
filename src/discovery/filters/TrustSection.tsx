/*
 * Renders two rows of chips, one for the coach's level and one for the sort order, and reports a
 * press as a partial draft through onEdit. The section's status line sums up the current choice.
 */
import { memo } from 'react';

import { COACH_SEARCH_LEVELS } from '@/domain/coachSearch';
import { useI18n, type Translate } from '@/i18n/I18nProvider';

import { levelText } from '../common/coachTexts';
import { sortText } from '../common/searchTexts';
import { DEFAULT_SEARCH_SORT, SEARCH_SORTS } from '../searchParams';
import { FilterChips } from './FilterChips';
import { FilterSection, type OtherFiltersProps } from './FilterSection';

type TrustSectionProps = Pick<OtherFiltersProps, 'coachLevel' | 'sort' | 'onEdit'>;

/**
 * Names the choice that differs from the defaults. The level comes first, so a changed sort order
 * shows only while no level is chosen; with neither, there is no status.
 */
function statusOf({ coachLevel, sort }: TrustSectionProps, t: Translate): string | undefined {
  if (coachLevel) return levelText(t, coachLevel);
  return sort === DEFAULT_SEARCH_SORT ? undefined : sortText(t, sort);
}

/** The filter for the coach's level and the sort order. */
export const TrustSection = memo(function TrustSection(filters: TrustSectionProps) {
  const { t } = useI18n();
  const { coachLevel, sort, onEdit } = filters;
  // The draft has no level "all": it exists only as a chip and stands for undefined, so it is
  // translated in both directions.
  return (
    <FilterSection
      description={t('search.budgetTrustHint')}
      status={statusOf(filters, t)}
      title={t('search.budgetTrustTitle')}
    >
      <FilterChips
        isActive={(level) => level === (coachLevel ?? 'all')}
        label={t('search.coachLevelLabel')}
        onPress={(level) => onEdit({ coachLevel: level === 'all' ? undefined : level })}
        options={(['all', ...COACH_SEARCH_LEVELS] as const).map((level) => ({
          value: level,
          label: levelText(t, level),
        }))}
      />
      <FilterChips
        isActive={(choice) => choice === sort}
        label={t('search.sortLabel')}
        onPress={(choice) => onEdit({ sort: choice })}
        options={SEARCH_SORTS.map((choice) => ({ value: choice, label: sortText(t, choice) }))}
      />
    </FilterSection>
  );
});
