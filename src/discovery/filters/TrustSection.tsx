import { COACH_SEARCH_LEVELS } from '@/domain/coachSearch';
import { useI18n, type Translate } from '@/i18n/I18nProvider';

import { levelText } from '../common/coachTexts';
import { sortText } from '../common/searchTexts';
import { DEFAULT_SEARCH_SORT, SEARCH_SORTS } from '../searchParams';
import { FilterChips } from './FilterChips';
import type { FiltersDraft } from './filtersDraft';
import { type FilterFieldsProps, FilterSection } from './FilterSection';

function statusOf({ coachLevel, sort }: FiltersDraft, t: Translate): string | undefined {
  if (coachLevel) return levelText(t, coachLevel);
  return sort === DEFAULT_SEARCH_SORT ? undefined : sortText(t, sort);
}

/** The filter for the coach's level and the sort order. */
export function TrustSection({ draft, onEdit }: FilterFieldsProps) {
  const { t } = useI18n();
  const { coachLevel, sort } = draft;
  return (
    <FilterSection
      description={t('search.budgetTrustHint')}
      status={statusOf(draft, t)}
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
}
