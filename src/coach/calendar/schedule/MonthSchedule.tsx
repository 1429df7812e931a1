/*
 * Shows a month as a grid of days, with the agenda of the selected day below it. The selection
 * belongs to the parent: a cell reports its date, and the new selection comes back as a prop that
 * changes both the highlight and the agenda. Grid and agenda take their slots from the same map by
 * date. A cell has room only for one dot per status, so the details are left to the agenda.
 */
import { memo } from 'react';
import { View } from 'react-native';

import { fullDate, monthOf } from '@/domain/dateKeys';
import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { Card } from '@/ui/content/Card';
import { AppPressable } from '@/ui/controls/AppPressable';
import { createStyles } from '@/ui/createStyles';

import type { AvailabilitySlot } from '../../coachAvailabilityApi';
import { calendarWeekdayLabels, dayNumber } from '../dateLabels';
import { Dot } from '../Dot';
import { MonthGrid } from '../MonthGrid';
import { type SlotsByDate, slotsOn, statusOf } from '../slotRules';
import { daySummary } from '../statusLabel';
import { DayAgenda } from './DayAgenda';
import { midMonthOf } from './period';
import { DATE_HIGHLIGHT, type SlotViewProps, STATUS_PALETTE, STATUS_SHAPES } from './slotLook';

interface MonthScheduleProps extends SlotViewProps {
  /**
   * The days of the grid, which can include some from the neighbouring months.
   */
  dates: readonly string[];
  slotsByDate: SlotsByDate;
  selected: string;
  onSelect: (date: string) => void;
}

/**
 * The rest props are what the agenda needs for its rows; the grid doesn't use them.
 */
export const MonthSchedule = memo(function MonthSchedule({
  dates,
  slotsByDate,
  selected,
  onSelect,
  ...slotProps
}: MonthScheduleProps) {
  const { locale } = useI18n();
  const styles = useStyles();
  // Taken from the middle of the grid, because its first day may belong to the month before: a
  // grid for March can start in late February. The result is the prefix that the dates of the
  // month share.
  const month = monthOf(midMonthOf(dates));
  return (
    <>
      <Card style={styles.card}>
        <MonthGrid
          days={dates.map((date) => (
            <MonthDayCell
              key={date}
              date={date}
              isInMonth={date.startsWith(month)}
              isSelected={date === selected}
              onSelect={onSelect}
              slots={slotsOn(slotsByDate, date)}
            />
          ))}
          weekdays={calendarWeekdayLabels(locale, 'narrow')}
        />
      </Card>
      <DayAgenda date={selected} slots={slotsOn(slotsByDate, selected)} {...slotProps} />
    </>
  );
});

interface MonthDayCellProps {
  date: string;
  slots: readonly AvailabilitySlot[];
  isInMonth: boolean;
  isSelected: boolean;
  /**
   * Takes the date, so that all cells can share one function. A closure for each cell would be new
   * in each render and defeat the memo.
   */
  onSelect: (date: string) => void;
}

/**
 * When another day is selected, only the cells whose props differ render again, as long as the
 * slot lists and onSelect keep their identity.
 */
const MonthDayCell = memo(function MonthDayCell(cell: MonthDayCellProps) {
  const { date, slots, isInMonth, isSelected, onSelect } = cell;
  const { t, locale } = useI18n();
  const styles = useStyles();
  // False for a day without slots; the label below filters it out and then consists of the date
  // alone.
  const lessons = slots.length > 0 && daySummary(t, slots);
  // Days of neighbouring months are toned down, but the colour of a selected day takes precedence.
  const plain = isInMonth ? 'textPrimary' : 'textSecondary';
  return (
    <AppPressable
      aria-label={[fullDate(date, locale), lessons].filter(Boolean).join(', ')}
      aria-selected={isSelected}
      onPress={() => onSelect(date)}
      style={[styles.day, isSelected && styles.selected]}
    >
      <AppText
        color={isSelected ? 'primary' : plain}
        maxFontSizeMultiplier={1.3}
        style={isInMonth && styles.ofTheMonth}
        variant={isInMonth ? 'small' : 'caption'}
      >
        {dayNumber(date)}
      </AppText>
      <StatusDots slots={slots} />
    </AppPressable>
  );
});

function StatusDots({ slots }: { slots: readonly AvailabilitySlot[] }) {
  const styles = useStyles();
  // One dot per status, however many slots have it, in the order of first appearance: available,
  // booked, available gives two dots.
  const statuses = new Set(slots.map(statusOf));
  return (
    <View style={styles.dots}>
      {[...statuses].map((status) => (
        <Dot
          key={status}
          color={STATUS_PALETTE[status].mark}
          shape={STATUS_SHAPES[status]}
          size={MARK}
        />
      ))}
    </View>
  );
}

const MARK = 6;

/**
 * The row of dots has a fixed height even when it is empty, so the cells of free and busy days are
 * equally tall.
 */
const useStyles = createStyles(({ radius, spacing }) => ({
  card: { padding: spacing.space2 },
  day: { alignItems: 'center', gap: 2, borderRadius: radius.md },
  selected: { backgroundColor: DATE_HIGHLIGHT },
  ofTheMonth: { fontWeight: '600' },
  dots: { height: MARK, flexDirection: 'row', gap: 2 },
}));
