/*
 * Lists the upcoming slots with one card per day, below a header that holds the filters and a
 * notice after a failed load. The slots come from the parent, while the filter, the zone, the
 * policy and the slot being edited come from the editor's state. Slots are first marked by the
 * policy, then filtered, then grouped by date, and each group goes to one SlotDay. Edits made in a
 * row travel back into the shared state and reach the row again through the list.
 */
import { type ReactNode, useCallback, useMemo } from 'react';
import { FlatList, View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { useObservableState } from '@/runtime/ObservableState';
import { Card } from '@/ui/content/Card';
import { SectionTitle } from '@/ui/content/SectionTitle';
import { AppButton } from '@/ui/controls/AppButton';
import { Chip } from '@/ui/controls/Chip';
import { createStyles } from '@/ui/createStyles';
import { Rail } from '@/ui/lists/Rail';
import { EmptyState } from '@/ui/states/EmptyState';
import { Notice } from '@/ui/states/Notice';

import type { AvailabilitySlot } from '../../coachAvailabilityApi';
import { groupAvailabilitySlotsByDate, withClosedTimes } from '../slotRules';
import type { AvailabilityEditor, SlotEdit } from './AvailabilityEditor';
import { SlotDay } from './SlotDay';
import { passesFilter, SLOT_FILTERS } from './slotFilters';
import type { AvailabilityWrites } from './useAvailabilityWrites';

interface ManageTabProps {
  /** Shown above the filters. */
  head: ReactNode;
  editor: AvailabilityEditor;
  slots: readonly AvailabilitySlot[];
  writes: AvailabilityWrites;
  openOrder: (orderId: string) => void;
  /** Set only if the latest load failed, so the slots may be out of date. */
  onRetry: (() => void) | undefined;
}

/** The upcoming slots, grouped by day. */
export function ManageTab({ head, editor, slots, writes, openOrder, onRetry }: ManageTabProps) {
  const { t } = useI18n();
  const styles = useStyles();
  const { state } = editor;
  // The edit lives in this state and not in the row, because the list unmounts rows that are
  // scrolled far away and their own state would be lost. As there is one edit for the whole list,
  // opening a slot replaces the edit of another.
  const { filter, zone, policy, edit } = useObservableState(state);
  // Kept stable because SlotDay is memoized: a new function on each render would make every
  // mounted card render again.
  const onEdit = useCallback((next: SlotEdit | undefined) => state.change({ edit: next }), [state]);
  // The order matters: the filter has to see the slots as withClosedTimes returns them, and
  // grouping comes last so that the cards and their counts hold just the slots that passed. The
  // result is reused while only the edit changes, so the day objects and their slot arrays stay
  // the same.
  const days = useMemo(() => {
    const shown = withClosedTimes(slots, policy).filter((slot) => passesFilter(slot, filter));
    return groupAvailabilitySlotsByDate(shown, zone);
  }, [filter, policy, slots, zone]);

  // Built as an element and not as a component function. A function created during render would be
  // a new component type each time, and React would mount the header afresh.
  const header = (
    <View style={styles.header}>
      {head}
      <SectionTitle
        subtitle={t('coachLaunch.upcomingSlotsHint')}
        title={t('coachLaunch.upcomingSlots')}
        trailing={
          <AppButton
            label={t('coachLaunch.markUnavailable')}
            onPress={() => editor.chooseMode('block')}
            size="sm"
            variant="secondary"
          />
        }
        variant="h3"
      />
      <View aria-label={t('coachLaunch.upcomingSlots')} role="radiogroup">
        <Rail>
          {SLOT_FILTERS.map((name) => (
            <Chip
              key={name}
              active={name === filter}
              label={t(`coachLaunch.availabilityFilter.${name}`)}
              onPress={() => state.change({ filter: name })}
              role="radio"
            />
          ))}
        </Rail>
      </View>
      {onRetry ? (
        <Notice
          action={{ label: t('common.retry'), onPress: onRetry }}
          text={t('coachLaunch.availabilityLoadFailed')}
          tone="warning"
        />
      ) : null}
    </View>
  );

  // Looks at the unfiltered slots to tell two cases apart. With three slots and none that pass,
  // the filter is the cause and a short text is enough; with no slots at all, a button leads to
  // the tab for creating them.
  const empty = (
    <Card>
      {slots.length > 0 ? (
        <EmptyState icon="calendar-outline" title={t('coachLaunch.noFilteredSlots')} />
      ) : (
        <EmptyState
          actionLabel={t('coachLaunch.availabilityTabOpen')}
          description={t('coachLaunch.noSlots')}
          icon="calendar-outline"
          onAction={() => state.change({ tab: 'create' })}
          title={t('coachLaunch.noSlotsTitle')}
        />
      )}
    </Card>
  );

  // After a failed load the empty state is left out, since an empty list then does not prove that
  // there are no slots, and the notice in the header already offers a retry. The edit goes only to
  // the day that contains its slot. The other cards keep receiving undefined, so changing a time
  // does not render them again.
  return (
    <FlatList
      ListEmptyComponent={onRetry ? null : empty}
      ListHeaderComponent={header}
      contentContainerStyle={styles.page}
      data={days}
      initialNumToRender={5}
      keyExtractor={({ date }) => date}
      renderItem={({ item: day }) => (
        <SlotDay
          {...day}
          edit={day.slots.some(({ id }) => id === edit?.slotId) ? edit : undefined}
          onEdit={onEdit}
          openOrder={openOrder}
          policy={policy}
          writes={writes}
          zone={zone}
        />
      )}
      windowSize={5}
    />
  );
}

const useStyles = createStyles(({ spacing }) => ({
  page: { gap: spacing.space3, padding: spacing.space4, paddingTop: spacing.space1 },
  header: { gap: spacing.space3 },
}));
