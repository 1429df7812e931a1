import { useState } from 'react';
import { View } from 'react-native';

import { fullDate } from '@/domain/dateKeys';
import { DAY_AND_TIME, formatInstant } from '@/domain/formatters';
import { NO_VALUE } from '@/domain/plainText';
import { dateKeyInTimezone } from '@/domain/zonedTime';
import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { ValueRow } from '@/ui/content/ValueRow';
import { AppButton } from '@/ui/controls/AppButton';
import { createStyles } from '@/ui/createStyles';
import { BottomSheet } from '@/ui/overlays/BottomSheet';

import type { AvailabilitySlot } from '../../coachAvailabilityApi';
import { kindOf, minMinutesOf, statusOf, timeRangeLabel, wallTimesOf } from '../slotRules';
import { statusLabel } from '../statusLabel';
import { ScheduleTimeEditor } from './ScheduleTimeEditor';
import type { SlotSheet } from './useSlotSheet';

const TILES = {
  booked: { icon: 'people', tone: 'info' },
  awaiting: { icon: 'hourglass', tone: 'warning' },
  available: { icon: 'checkmark-circle', tone: 'success' },
  closed: { icon: 'time', tone: 'neutral' },
  blocked: { icon: 'remove-circle', tone: 'neutral' },
} as const;

const DETAILS = {
  available: 'coachSchedule.availableDetail',
  closed: 'coachSchedule.closedDetail',
  blocked: 'coachSchedule.unavailableDetail',
} as const;

interface SlotDetailModalProps {
  slot: AvailabilitySlot;
  zone: string;
  sheet: SlotSheet;
  openOrder: (orderId: string) => void;
}

/** Shows the booking of one slot, or lets the coach change or delete the slot. */
export function SlotDetailModal({ slot, zone, sheet, openOrder }: SlotDetailModalProps) {
  const { t, locale } = useI18n();
  const styles = useStyles();
  const [wantsToEdit, setEditing] = useState(false);
  const [range, setRange] = useState(() => wallTimesOf(slot, zone));
  const { saving, close } = sheet;
  const status = statusOf(slot);
  const isBooked = status === 'booked' || status === 'awaiting';
  const isEditing = wantsToEdit && !isBooked;

  function viewOrder() {
    if (!slot.linked_order_id) return;
    close();
    openOrder(slot.linked_order_id);
  }

  function buttons() {
    if (isBooked) {
      return <AppButton label={t('coachSchedule.viewOrder')} onPress={viewOrder} />;
    }
    return (
      <>
        <AppButton
          disabled={saving}
          label={t(isEditing ? 'common.cancel' : 'coachSchedule.editSlot')}
          onPress={() => setEditing(!isEditing)}
          variant="secondary"
        />
        <AppButton
          label={t(isEditing ? 'coachSchedule.saveChanges' : 'coachSchedule.deleteAction')}
          loading={saving}
          onPress={() => void (isEditing ? sheet.updateSlot(slot, range) : sheet.deleteSlot(slot))}
          variant={isEditing ? 'primary' : 'danger'}
        />
      </>
    );
  }

  const date = fullDate(dateKeyInTimezone(slot.start_at, zone), locale);
  return (
    <BottomSheet
      {...TILES[status]}
      closeButton
      closeLabel={t('common.cancel')}
      footer={buttons()}
      onClose={close}
      subtitle={`${date} · ${timeRangeLabel(slot, zone)}`}
      title={statusLabel(t, slot)}
      visible
    >
      <View style={styles.body}>
        {isBooked && <BookingRows slot={slot} zone={zone} />}
        {!isBooked && !isEditing && (
          <AppText color="textSecondary" variant="small">
            {t(DETAILS[status])}
          </AppText>
        )}
        {isEditing && (
          <ScheduleTimeEditor
            minMinutes={minMinutesOf(kindOf(slot), sheet.policy)}
            onChange={setRange}
            range={range}
          />
        )}
      </View>
    </BottomSheet>
  );
}

function BookingRows({ slot, zone }: { slot: AvailabilitySlot; zone: string }) {
  const { t, locale } = useI18n();
  const order = slot.orderSummary;
  const bookedAt = formatInstant(order?.created_at, locale, {
    ...DAY_AND_TIME,
    timeZone: zone,
  });
  const rows = [
    ['person-outline', 'student', order?.student_name ?? t('coachSchedule.studentFallback')],
    ['location-outline', 'resort', order?.resort_name],
    ['receipt-outline', 'order', order?.order_no],
    ['time-outline', 'bookedAt', bookedAt],
  ] as const;
  return rows.map(([icon, name, value]) => (
    <ValueRow key={name} icon={icon} label={t(`coachSchedule.${name}`)} value={value ?? NO_VALUE} />
  ));
}

const useStyles = createStyles(({ spacing }) => ({
  body: { gap: spacing.space3, paddingVertical: spacing.space2 },
}));
