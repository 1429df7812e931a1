/*
 * Lists the slots of one day in a card, with the full date as its title. The caller passes the
 * slots already chosen for that date, and they appear in the order given. Each becomes a row with
 * its time and status on the left and, if an order is attached, the learner and resort on the
 * right. Pressing a row hands the whole slot back to the caller.
 */
import { View } from 'react-native';

import { fullDate } from '@/domain/dateKeys';
import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { Card } from '@/ui/content/Card';
import { IconDisc } from '@/ui/content/IconDisc';
import { SectionTitle } from '@/ui/content/SectionTitle';
import { createStyles } from '@/ui/createStyles';

import type { AvailabilitySlot } from '../../coachAvailabilityApi';
import { timeRangeLabel } from '../slotRules';
import { daySummary, statusLabel } from '../statusLabel';
import { ScheduleSlotRow } from './ScheduleSlotRow';
import { paletteOf, type SlotViewProps } from './slotLook';

/**
 * The date only serves the title; nothing here filters the slots by it. The inherited props, such
 * as the zone, go on to the rows.
 */
interface DayAgendaProps extends SlotViewProps {
  date: string;
  slots: readonly AvailabilitySlot[];
}

/** The slots of the day that is selected in the month view. */
export function DayAgenda({ date, slots, ...slotProps }: DayAgendaProps) {
  const { t, locale } = useI18n();
  const styles = useStyles();
  // Decides between a summary with rows and a placeholder, so that an empty day has no subtitle.
  const isEmpty = slots.length === 0;
  return (
    <Card>
      <SectionTitle
        subtitle={isEmpty ? undefined : daySummary(t, slots)}
        title={fullDate(date, locale)}
        variant="h3"
      />
      {slots.map((slot) => (
        <AgendaRow key={slot.id} slot={slot} {...slotProps} />
      ))}
      {isEmpty && (
        <View style={styles.empty}>
          <IconDisc icon="calendar-outline" tone="neutral" />
          <AppText color="textSecondary" variant="small">
            {t('coachSchedule.noSchedule')}
          </AppText>
        </View>
      )}
    </Card>
  );
}

/**
 * Times are labelled in the given zone, not in that of the device.
 */
function AgendaRow({ slot, zone, onPressSlot }: SlotViewProps & { slot: AvailabilitySlot }) {
  const { t } = useI18n();
  const styles = useStyles();
  // The mark and the colour of the status text come from the same palette, so they match.
  const { mark, text: color } = paletteOf(slot);
  // A slot without an order has null here. The empty object makes both names undefined, and the
  // right side of the row stays blank.
  const { student_name: student, resort_name: resort } = slot.orderSummary ?? {};
  return (
    <ScheduleSlotRow mark={mark} onPress={() => onPressSlot(slot)}>
      <View style={styles.when}>
        <AppText variant="h3">{timeRangeLabel(slot, zone)}</AppText>
        <AppText numberOfLines={1} style={{ color }} variant="caption">
          {statusLabel(t, slot)}
        </AppText>
      </View>
      <View style={styles.who}>
        {student ? (
          <AppText numberOfLines={1} variant="small">
            {student}
          </AppText>
        ) : null}
        {resort ? (
          <AppText color="textSecondary" numberOfLines={1} variant="caption">
            {resort}
          </AppText>
        ) : null}
      </View>
    </ScheduleSlotRow>
  );
}

/**
 * The time column is at least 112 wide, so the names of different rows tend to line up, and at
 * most 60 per cent, so that long labels leave room for them.
 */
const useStyles = createStyles(({ spacing }) => ({
  empty: { alignItems: 'center', gap: spacing.space2, paddingVertical: spacing.space3 },
  when: { minWidth: 112, maxWidth: '60%' },
  who: { flex: 1 },
}));
