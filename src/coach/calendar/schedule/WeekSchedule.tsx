import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { dateKeyLabel, fullDate, weekday } from '@/domain/dateKeys';
import { useI18n } from '@/i18n/I18nProvider';
import { textForCount } from '@/i18n/textForCount';
import { AppText } from '@/ui/content/AppText';
import { Card } from '@/ui/content/Card';
import { phoneName } from '@/ui/controls/phoneName';
import { createStyles } from '@/ui/createStyles';

import type { AvailabilitySlot } from '../../coachAvailabilityApi';
import { dayNumber } from '../dateLabels';
import { Dot } from '../Dot';
import { type SlotsByDate, slotsOn, timeRangeLabel, todayIn } from '../slotRules';
import { statusLabel } from '../statusLabel';
import { ScheduleSlotRow } from './ScheduleSlotRow';
import { DATE_HIGHLIGHT, paletteOf, type SlotViewProps, STATUS_PALETTE } from './slotLook';

interface WeekScheduleProps extends SlotViewProps {
  dates: readonly string[];
  slotsByDate: SlotsByDate;
}

export function WeekSchedule({ dates, slotsByDate, ...slotProps }: WeekScheduleProps) {
  const styles = useStyles();
  const today = todayIn(slotProps.zone);
  return (
    <Card style={styles.card}>
      {dates.map((date, index) => (
        <WeekAgendaDay
          key={date}
          date={date}
          isFirst={index === 0}
          isToday={date === today}
          slots={slotsOn(slotsByDate, date)}
          {...slotProps}
        />
      ))}
    </Card>
  );
}

interface WeekAgendaDayProps extends SlotViewProps {
  date: string;
  slots: readonly AvailabilitySlot[];
  isFirst: boolean;
  isToday: boolean;
}

const WeekAgendaDay = memo(function WeekAgendaDay({
  date,
  slots,
  isFirst,
  isToday,
  ...slotProps
}: WeekAgendaDayProps) {
  const { t, locale } = useI18n();
  const styles = useStyles();
  const count = textForCount(t, locale, 'coachSchedule.arrangementCount', { count: slots.length });
  const minor = isToday ? 'primary' : 'textSecondary';
  return (
    <View style={[styles.day, !isFirst && styles.divided]}>
      <View
        accessible
        aria-label={`${fullDate(date, locale)}, ${count}`}
        role="heading"
        style={[styles.date, isToday && styles.today]}
      >
        <AppText color={minor} variant="caption">
          {weekday(date, locale)}
        </AppText>
        <AppText color={isToday ? 'primary' : 'textPrimary'} style={styles.figures} variant="h2">
          {dayNumber(date)}
        </AppText>
        <AppText color={minor} variant="caption">
          {isToday ? t('coachSchedule.today') : dateKeyLabel(date, locale, { month: 'short' })}
        </AppText>
      </View>
      <View style={styles.agenda}>
        <View style={styles.line}>
          {slots.length === 0 && <Dot color={STATUS_PALETTE.blocked.mark} size={5} />}
          <AppText color="textSecondary" variant="caption">
            {slots.length > 0 ? count : t('coachSchedule.noSchedule')}
          </AppText>
        </View>
        {slots.map((slot) => (
          <WeekAgendaSlot key={slot.id} slot={slot} {...slotProps} />
        ))}
      </View>
    </View>
  );
});

function WeekAgendaSlot({ slot, zone, onPressSlot }: SlotViewProps & { slot: AvailabilitySlot }) {
  const { t } = useI18n();
  const styles = useStyles();
  const { background, mark, text } = paletteOf(slot);
  const [times, status] = [timeRangeLabel(slot, zone), statusLabel(t, slot)];
  const resort = slot.orderSummary?.resort_name;
  return (
    <ScheduleSlotRow
      {...phoneName([times, status, resort].filter(Boolean).join('，'), undefined)}
      mark={mark}
      onPress={() => onPressSlot(slot)}
    >
      <View style={styles.texts}>
        <View style={styles.line}>
          <AppText style={[styles.figures, styles.bold]} variant="small">
            {times}
          </AppText>
          <View style={[styles.pill, { backgroundColor: background }]}>
            <Dot color={mark} size={5} />
            <AppText numberOfLines={1} style={[styles.status, { color: text }]} variant="caption">
              {status}
            </AppText>
          </View>
        </View>
        {resort ? (
          <AppText color="textSecondary" numberOfLines={1} variant="caption">
            {resort}
          </AppText>
        ) : null}
      </View>
    </ScheduleSlotRow>
  );
}

const useStyles = createStyles(({ colors, radius, spacing }) => ({
  card: { gap: 0, paddingHorizontal: spacing.space3, paddingVertical: 0 },
  day: { flexDirection: 'row', gap: spacing.space3, paddingVertical: spacing.space3 },
  divided: { borderTopWidth: StyleSheet.hairlineWidth, borderColor: colors.border },
  date: {
    alignSelf: 'flex-start',
    alignItems: 'center',
    width: 54,
    paddingVertical: spacing.space1,
    borderRadius: radius.md,
  },
  today: { backgroundColor: DATE_HIGHLIGHT },
  figures: { fontVariant: ['tabular-nums'] },
  bold: { fontWeight: '700' },
  agenda: { flex: 1, justifyContent: 'center', gap: spacing.space1 },
  texts: { flex: 1 },
  line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: spacing.space2 },
  pill: {
    maxWidth: '100%',
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.space1,
    paddingHorizontal: spacing.space2,
    borderRadius: radius.full,
  },
  status: { flexShrink: 1, fontWeight: '600' },
}));
