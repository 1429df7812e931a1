/*
 * Shows the saved coaches to a user who passes the AuthGate. useSavedCoaches supplies the list,
 * its loading states and the actions; the screen adds a name filter and connects both to a list
 * that can be refreshed and paged. Unsaving a coach from a card goes to the hook, whose undoable
 * state then brings up the undo bar.
 */
import { useState } from 'react';

import { useI18n } from '@/i18n/I18nProvider';
import { redirectTo } from '@/navigation/redirectTo';
import type { ScreenProps } from '@/navigation/routes';
import { AuthGate } from '@/session/AuthGate';
import { createStyles } from '@/ui/createStyles';
import { AppScreen } from '@/ui/layout/AppScreen';
import { RefreshableList } from '@/ui/lists/RefreshableList';
import { usePageGuard } from '@/ui/lists/usePageGuard';
import { ErrorState } from '@/ui/states/ErrorState';
import { Skeleton } from '@/ui/states/Skeleton';

import { CoachCard } from '../card/CoachCard';
import type { CoachSearchItem } from '../coachTypes';
import { SavedCoachSkeletons } from './SavedCoachSkeletons';
import { SavedEmptyState } from './SavedEmptyState';
import { SavedListHeader } from './SavedListHeader';
import { UndoBar } from './UndoBar';
import { useSavedCoaches } from './useSavedCoaches';

type SavedListProps = ScreenProps<'SavedTab', 'SavedList'>;

/**
 * Tells the gate where to return to; it is constant, so one object serves all renders.
 */
const BACK_HERE = redirectTo({ tab: 'SavedTab', screen: 'SavedList' });

/**
 * The list is a component of its own so that its hooks, and with them the loading, do not run
 * until the gate renders it.
 */
export function SavedListScreen({ navigation }: SavedListProps) {
  return (
    <AuthGate redirect={BACK_HERE}>
      <SavedList navigation={navigation} />
    </AuthGate>
  );
}

function SavedList({ navigation }: Pick<SavedListProps, 'navigation'>) {
  const { t } = useI18n();
  const styles = useStyles();
  const saved = useSavedCoaches();
  const { coaches, failed, loading, savingIds } = saved;
  const pages = usePageGuard(saved.loadMore);
  const [filter, setFilter] = useState('');
  // An empty filter is contained in any name and so keeps all coaches. " Ann " becomes "ann" and
  // also finds "Joanna". It works on the coaches at hand and sends no request.
  const wanted = filter.trim().toLowerCase();
  const shown = coaches.filter(({ publicName }) => publicName.toLowerCase().includes(wanted));

  const openCoach = (id: string) => navigation.navigate('CoachDetail', { id });
  // The card is fixed to one rider, as there is no search here that could set a number.
  const renderCoach = ({ item: coach }: { item: CoachSearchItem }) => (
    <CoachCard
      coach={coach}
      onPress={() => openCoach(coach.coachId)}
      onSave={() => void saved.unsave(coach)}
      riders={1}
      saved
      saving={savingIds.has(coach.coachId)}
    />
  );

  // The order matters: an empty list means nothing while loading, and after a failure it must
  // offer a retry instead of claiming that there are no saved coaches.
  const nothing = () => {
    if (loading) return <SavedCoachSkeletons />;
    if (failed) {
      return (
        <ErrorState
          description={t('state.errorBody')}
          onRetry={saved.reload}
          title={t('state.errorTitle')}
        />
      );
    }
    // This is seen when no coach is shown. If coaches exist nonetheless, the filter must have
    // hidden them all.
    return (
      <SavedEmptyState
        isFiltered={coaches.length > 0}
        onOpenCoach={openCoach}
        recentlyViewed={saved.recentlyViewed}
      />
    );
  };

  // The list scrolls and pads itself, so the screen does neither. The undo bar comes after the
  // list in order to be drawn on top of it.
  return (
    <AppScreen padded={false} scroll={false}>
      <RefreshableList
        {...pages.listProps}
        ListEmptyComponent={nothing()}
        ListFooterComponent={saved.loadingMore ? <Skeleton height={120} radius={12} /> : null}
        ListHeaderComponent={<SavedListHeader filter={filter} onFilter={setFilter} />}
        contentContainerStyle={styles.content}
        data={shown}
        keyExtractor={({ coachId }) => coachId}
        keyboardShouldPersistTaps="handled"
        onEndReachedThreshold={0.35}
        onRefresh={saved.reload}
        refreshing={saved.refreshing}
        renderItem={renderCoach}
      />
      {saved.undoable ? <UndoBar onUndo={() => void saved.undo()} /> : null}
    </AppScreen>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  content: { gap: spacing.space3, padding: spacing.space4 },
}));
