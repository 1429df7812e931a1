import { useI18n } from '@/i18n/I18nProvider';
import type { CoachSearchRouteParams } from '@/navigation/routes';

import { RecentCoaches } from './RecentCoaches';
import { RecentList } from './RecentList';
import { RecentSearch } from './RecentSearch';
import { searchLabel } from './searchForm';
import { useRecentLists } from './useRecentLists';

interface RecentListsProps {
  onSearch: (params: CoachSearchRouteParams) => void;
  onOpenCoach: (coachId: string) => void;
}

/** The recent searches and viewed coaches. Reading them re-renders no other part of the page. */
export function RecentLists({ onSearch, onOpenCoach }: RecentListsProps) {
  const { locale, t } = useI18n();
  const recent = useRecentLists();
  return (
    <>
      {recent.searches.length > 0 ? (
        <RecentList
          entries={recent.searches}
          keyOf={({ id }) => id}
          onClear={recent.clearSearches}
          onOpen={({ params }) => onSearch(params)}
          onRemove={({ id }) => recent.removeSearch(id)}
          title={t('search.recentSearchesTitle')}
        >
          {({ params }) => <RecentSearch label={searchLabel(params, t, locale)} />}
        </RecentList>
      ) : null}
      {recent.coaches.length > 0 ? (
        <RecentCoaches
          coaches={recent.coaches}
          onClear={recent.clearCoaches}
          onOpen={onOpenCoach}
          onRemove={recent.removeCoach}
        />
      ) : null}
    </>
  );
}
