/*
 * Shows one slot with its times and its kind, and offers what can be done with it. Whether it has
 * an order decides that: with one, the row opens the order; without one, it can be edited or
 * removed. The times being edited are not kept here. The edit button, the time picker and the
 * cancel button report through onEdit, and the owner of that state passes the range back as
 * editedRange, which opens the editor below the row.
 */
import { View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { useOneAtATime } from '@/runtime/useOneAtATime';
import { AppText } from '@/ui/content/AppText';
import { AppButton } from '@/ui/controls/AppButton';
import { IconButton } from '@/ui/controls/IconButton';
import { createStyles } from '@/ui/createStyles';
import { useTextRoom } from '@/ui/layout/useTextRoom';
import { useDialog } from '@/ui/overlays/DialogProvider';
import { useTheme } from '@/ui/theme';

import type { AvailabilitySlot } from '../../coachAvailabilityApi';
import type { BookingPolicy } from '../../launchLimits';
import { Dot } from '../Dot';
import { kindOf, minMinutesOf, timeRangeLabel, wallTimesOf } from '../slotRules';
import type { WallTimeRange } from '../timeGrid';
import type { SlotEdit } from './AvailabilityEditor';
import { InlineTimeRangePicker } from './InlineTimeRangePicker';
import type { AvailabilityWrites } from './useAvailabilityWrites';

/** The props that all rows of the list share. */
export interface SlotManagement {
  /**
   * The zone in which the times are shown and in which they are turned into wall times for
   * editing.
   */
  zone: string;
  /**
   * Supplies the minimum length for the kind of slot being edited.
   */
  policy: BookingPolicy;
  writes: AvailabilityWrites;
  /** Opens the editor of one slot with these times, or closes it. */
  onEdit: (edit: SlotEdit | undefined) => void;
  openOrder: (orderId: string) => void;
}

interface ManagedSlotProps extends SlotManagement {
  slot: AvailabilitySlot;
  /** Set only while this slot's editor is open. */
  editedRange: WallTimeRange | undefined;
}

/** A booked slot links to its order. Any other slot can be changed or removed. */
export function ManagedSlot(props: ManagedSlotProps) {
  const { slot, editedRange, zone, writes, onEdit, openOrder } = props;
  const { t } = useI18n();
  const { colors } = useTheme();
  const styles = useStyles();
  const { ask } = useDialog();
  const room = useTextRoom(120);
  // Wraps the question as well as the request, so the button can stay disabled from the press
  // until the removal has finished or was called off.
  const removal = useOneAtATime();
  const orderId = slot.linked_order_id;
  const isOpen = slot.slot_type === 'available';
  // Being closed makes a difference only to an available slot; any other type reads as blocked
  // whether or not isClosed is set. A slot with an order shows the text for booked instead, but
  // its dot still follows the type and isClosed.
  const openKind = slot.isClosed ? 'coachSchedule.closed' : 'coachLaunch.availableMode';
  const kind = isOpen ? openKind : 'coachLaunch.blockedMode';

  async function askAndRemove() {
    const answer = await ask({
      title: t('coachLaunch.removeSlotTitle'),
      message: t('coachLaunch.removeSlotBody'),
      cancelLabel: t('common.cancel'),
      actions: [
        { label: t('coachLaunch.removeSlotAction'), value: 'remove', style: 'destructive' },
      ],
    });
    // Removing is the one action offered, so there is no need to look at which answer came back.
    // Without an answer the slot stays.
    if (answer) await writes.remove(slot.id);
  }

  // The edit button starts from the slot's current times, so pressing it while the editor is open
  // discards the changes made so far. The editor also depends on there being no order: if a slot
  // gets booked while it is being edited, the next data with its order id hides the editor and
  // shows the link to the order.
  return (
    <>
      <View style={styles.row}>
        <Dot color={isOpen && !slot.isClosed ? colors.success : colors.warning} />
        <View style={room}>
          <AppText variant="h3">{timeRangeLabel(slot, zone)}</AppText>
          <AppText color="textSecondary" variant="caption">
            {t(orderId ? 'coachLaunch.booked' : kind)}
          </AppText>
          {slot.orderSummary?.order_no ? (
            <AppText color="primary" variant="caption">
              {slot.orderSummary.order_no}
            </AppText>
          ) : null}
        </View>
        {orderId ? (
          <AppButton
            label={t('coachLaunch.openBookedOrder')}
            onPress={() => openOrder(orderId)}
            size="sm"
            variant="secondary"
          />
        ) : (
          <>
            <IconButton
              color={colors.textLink}
              icon="create-outline"
              label={t('coachLaunch.editExistingSlot')}
              onPress={() => onEdit({ slotId: slot.id, range: wallTimesOf(slot, zone) })}
            />
            <IconButton
              color={colors.danger}
              disabled={removal.busy}
              icon="trash-outline"
              label={t('coachLaunch.removeSlotAction')}
              onPress={() => void removal.run(askAndRemove)}
            />
          </>
        )}
      </View>
      {editedRange && !orderId ? <SlotEditor {...props} range={editedRange} /> : null}
    </>
  );
}

/**
 * Works on two sets of times: the slot holds the stored ones and the range the edited ones. Being
 * a component of its own, it is mounted when the editor opens, so its busy state starts fresh each
 * time.
 */
function SlotEditor(props: ManagedSlotProps & { range: WallTimeRange }) {
  const { slot, range, policy, writes, onEdit } = props;
  const { t } = useI18n();
  const styles = useStyles();
  const saving = useOneAtATime();

  // Each picked time goes out together with the slot id, because the shared edit is replaced as a
  // whole. Saving hands over both the slot and the edited range, and a failed save leaves the
  // range as it is here. Cancel drops the edit without writing anything.
  return (
    <View style={styles.editor}>
      <AppText variant="h3">{t('coachLaunch.editExistingSlot')}</AppText>
      <InlineTimeRangePicker
        {...range}
        minimumMinutes={minMinutesOf(kindOf(slot), policy)}
        onChange={(changed) => onEdit({ slotId: slot.id, range: changed })}
      />
      <View style={styles.row}>
        <AppButton
          label={t('common.cancel')}
          onPress={() => onEdit(undefined)}
          size="sm"
          style={styles.grown}
          variant="secondary"
        />
        <AppButton
          label={t('coachLaunch.saveSlotChanges')}
          loading={saving.busy}
          onPress={() => void saving.run(() => writes.saveExistingSlotEdit(slot, range))}
          size="sm"
          style={styles.grown}
        />
      </View>
    </View>
  );
}

/**
 * The row may wrap, so buttons that do not fit beside the text move below it. In the editor, both
 * buttons grow by the same share and fill the line.
 */
const useStyles = createStyles(({ colors, radius, spacing }) => ({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: spacing.space2 },
  grown: { flex: 1 },
  editor: {
    gap: spacing.space3,
    padding: spacing.space2,
    borderRadius: radius.md,
    backgroundColor: colors.pageBackground,
  },
}));
