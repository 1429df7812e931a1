/*
 * Connects the route with the list of results. The route's parameters become the input for
 * useCoachSearch and the draft for the filters, and the search state flows into the header, the
 * cards, the empty state and the footer. Changes go the other way: the filters, the recovery
 * buttons and the sort sheet set parameters, and the next render derives a new input from them.
 * Paging goes through the page guard, which wraps search.loadMore and gives the list its props and
 * the footer its retry.
 */
import { useEffect, useMemo, useState } from 'react';

import { useI18n } from '@/i18n/I18nProvider';
import { redirectTo } from '@/navigation/redirectTo';
import type { CoachSearchRouteParams, ScreenProps } from '@/navigation/routes';
import { useAuth } from '@/session/AuthProvider';
import { createStyles } from '@/ui/createStyles';
import { AppScreen } from '@/ui/layout/AppScreen';
import { RefreshableList } from '@/ui/lists/RefreshableList';
import { usePageGuard } from '@/ui/lists/usePageGuard';

import { CoachCard } from '../card/CoachCard';
import type { CoachSearchItem } from '../coachTypes';
import { useSavedCoachIds } from '../common/useSavedCoachIds';
import {
  emptyFiltersDraft,
  type FiltersDraft,
  filtersDraftFromParams,
  filtersDraftToParams,
} from '../filters/filtersDraft';
import { coachMatchReason } from './matchReason';
import { NoResults } from './NoResults';
import { ResultsFilters } from './ResultsFilters';
import { ResultsFooter } from './ResultsFooter';
import { ResultsHeader } from './ResultsHeader';
import { SortOptionSheet } from './SortOptionSheet';
import { useCoachSearch } from './useCoachSearch';

/**
 * A constant, because the memos and the sheet compare the parameters by identity. A fresh object
 * on each render would look like a new search every time.
 */
const ANY_SEARCH: CoachSearchRouteParams = {};

/**
 * Lists the coaches that match a search. The search is stored only in the route's parameters;
 * filters and sort order change it by setting them.
 */
export function SearchResultsFeatureScreen({
  navigation,
  route,
}: ScreenProps<'SearchTab', 'SearchResults'>) {
  const { locale, t } = useI18n();
  const styles = useStyles();
  const userId = useAuth().session?.user.id;
  const wanted = route.params ?? ANY_SEARCH;
  // query fills in when q is null or undefined, while an empty q stays empty. The memo keeps input
  // the same object until the parameters or the locale change.
  const input = useMemo(
    () => ({ ...wanted, q: wanted.q ?? wanted.query, locale }),
    [wanted, locale],
  );
  const draft = useMemo(() => filtersDraftFromParams(wanted), [wanted]);
  const search = useCoachSearch(input);
  const { params } = search;
  const savedCoaches = useSavedCoachIds();
  const pages = usePageGuard(search.loadMore);
  // A new search starts with the first page again.
  useEffect(() => pages.reset(), [pages, params]);

  // A sheet edits the search for which it was opened, so it closes when a link starts another one.
  const [sheet, setSheet] = useState<{
    kind: 'filters' | 'sort';
    search: CoachSearchRouteParams;
  }>();
  // The comparison is by identity. setParams creates a new parameters object, so choosing a sort
  // order also closes the sheet, although its onSelect does not call closeSheet.
  const openSheet = sheet?.search === wanted ? sheet.kind : undefined;
  const closeSheet = () => setSheet(undefined);
  // setParams merges into the current parameters, so one that filtersDraftToParams leaves out
  // keeps its old value. A cleared filter must therefore still be among the returned keys.
  const apply = (changed: FiltersDraft) => {
    navigation.setParams(filtersDraftToParams(changed));
    closeSheet();
  };
  const clear = () => apply(emptyFiltersDraft());

  const thisPage = redirectTo({ tab: 'SearchTab', screen: 'SearchResults', params: wanted });
  const renderCoach = ({ item: coach }: { item: CoachSearchItem }) => {
    const { coachId } = coach;
    return (
      <CoachCard
        coach={coach}
        interactionKey={userId ?? 'anonymous'}
        matchReason={coachMatchReason(coach, params, t)}
        onPress={() => navigation.navigate('CoachDetail', { id: coachId, search: { ...wanted } })}
        onSave={() => void savedCoaches.toggleSaved(coachId, thisPage)}
        riders={params.riders}
        saved={savedCoaches.savedIds.has(coachId)}
        saving={savedCoaches.savingIds.has(coachId)}
      />
    );
  };

  // Rows are keyed by coachId, so a coach may appear only once in the data. CoachListing keeps to
  // this by refusing a page that would repeat one.
  return (
    <AppScreen padded={false} scroll={false}>
      <RefreshableList
        {...pages.listProps}
        ListEmptyComponent={
          <NoResults
            draft={draft}
            onApply={apply}
            onBackToSearch={() => navigation.popTo('SearchEntry')}
            search={search}
          />
        }
        ListFooterComponent={<ResultsFooter onLoadMore={pages.retry} search={search} />}
        ListHeaderComponent={
          <ResultsHeader
            draft={draft}
            onOpenFilters={() => setSheet({ kind: 'filters', search: wanted })}
            onOpenSort={() => setSheet({ kind: 'sort', search: wanted })}
            params={params}
            total={search.total}
          />
        }
        contentContainerStyle={styles.content}
        data={search.items}
        initialNumToRender={5}
        keyExtractor={({ coachId }) => coachId}
        maxToRenderPerBatch={5}
        onEndReachedThreshold={0.35}
        onRefresh={search.refresh}
        refreshing={search.refreshing}
        removeClippedSubviews
        renderItem={renderCoach}
        updateCellsBatchingPeriod={50}
        windowSize={3}
      />
      <ResultsFilters
        draft={draft}
        input={input}
        onApply={apply}
        onClear={clear}
        onClose={closeSheet}
        search={search}
        visible={openSheet === 'filters'}
      />
      <SortOptionSheet
        onClose={closeSheet}
        onSelect={(sort) => navigation.setParams({ sort })}
        value={params.sort}
        visible={openSheet === 'sort'}
      />
    </AppScreen>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  content: { gap: spacing.space3, padding: spacing.space4 },
}));
