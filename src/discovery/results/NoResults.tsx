/*
 * Chooses what stands in for an empty list of coaches. The search state decides, in this order: a
 * skeleton while loading, an error with a retry, or else suggestions for a wider search. The
 * suggestions hand edited drafts to onApply.
 */
import { useI18n } from '@/i18n/I18nProvider';
import { ErrorState } from '@/ui/states/ErrorState';

import { searchErrorText } from '../common/searchTexts';
import { SkeletonList } from '../common/SkeletonList';
import { emptyFiltersDraft, type FiltersDraft } from '../filters/filtersDraft';
import { SearchEmptyRecovery } from './SearchEmptyRecovery';
import type { CoachSearchState } from './useCoachSearch';

interface NoResultsProps {
  search: CoachSearchState;
  draft: FiltersDraft;
  onApply: (draft: FiltersDraft) => void;
  onBackToSearch: () => void;
}

/** Shown instead of the list while it is empty. */
export function NoResults({ search, draft, onApply, onBackToSearch }: NoResultsProps) {
  const { t } = useI18n();
  const { loading, error, retry } = search;
  if (loading) return <SkeletonList />;
  if (error) {
    return (
      <ErrorState
        description={searchErrorText(t, error)}
        onRetry={retry}
        title={t('search.errorTitle')}
      />
    );
  }
  // Clearing the date or the price empties both ends of that range and keeps the other filters,
  // while clearing all starts from a fresh draft.
  return (
    <SearchEmptyRecovery
      draft={draft}
      onBackToSearch={onBackToSearch}
      onClearAll={() => onApply(emptyFiltersDraft())}
      onClearDate={() => onApply({ ...draft, dateStart: '', dateEnd: '' })}
      onClearPrice={() => onApply({ ...draft, minPrice: '', maxPrice: '' })}
    />
  );
}
