/*
 * Draws one month of a calendar in which dates are added to or taken from the draft, with arrows
 * to change the month and chips that select a run of days. The draft and the visible month live in
 * the editor's observable state, so a press changes that state and the next render shows the
 * result. Days are handled as string keys, which decide the limits, the selection and the count of
 * existing slots in a cell. The cells are memoized, so the press handler they share has to keep
 * its identity between renders.
 */
import { memo, useCallback, useMemo } from 'react';
import { View } from 'react-native';

import { monthOf } from '@/domain/dateKeys';
import { fill } from '@/i18n/fill';
import { useI18n } from '@/i18n/I18nProvider';
import { textForCount } from '@/i18n/textForCount';
import { useObservableState } from '@/runtime/ObservableState';
import { trackMobileEvent } from '@/runtime/telemetry/trackMobileEvent';
import { AppText } from '@/ui/content/AppText';
import { Card } from '@/ui/content/Card';
import { SectionTitle } from '@/ui/content/SectionTitle';
import { AppPressable } from '@/ui/controls/AppPressable';
import { Chip } from '@/ui/controls/Chip';
import { IconButton } from '@/ui/controls/IconButton';
import { createStyles } from '@/ui/createStyles';
import { Rail } from '@/ui/lists/Rail';
import { useToast } from '@/ui/overlays/ToastProvider';
import { useTheme } from '@/ui/theme';

import type { AvailabilitySlot } from '../../coachAvailabilityApi';
import { calendarWeekdayLabels, dayNumber, monthAndYear, numericDate } from '../dateLabels';
import { Dot } from '../Dot';
import { LegendDot } from '../LegendDot';
import { calendarMonthCells, formatDateKey, startOfLocalMonth } from '../localDates';
import { MonthGrid } from '../MonthGrid';
import { groupSlotsByDate, slotsOn } from '../slotRules';
import type { AvailabilityEditor } from './AvailabilityEditor';
import { hasRoomFor, QUICK_SPANS, windowEndOf, withPressedDate, withSpan } from './draft';

interface DateStepProps {
  editor: AvailabilityEditor;
  slots: readonly AvailabilitySlot[];
}

/** The calendar for choosing the dates to publish. */
export function DateStep({ editor: { state, changeDraft }, slots }: DateStepProps) {
  const { t, locale } = useI18n();
  const { colors } = useTheme();
  const styles = useStyles();
  const { show } = useToast();
  const { draft, today, zone, visibleMonth } = useObservableState(state);
  // Depends on the zone as well as on the slots, because the same instant can fall on different
  // dates in different zones.
  const slotsByDate = useMemo(() => groupSlotsByDate(slots, zone), [slots, zone]);
  const [firstOfMonth, windowEnd] = [formatDateKey(visibleMonth), windowEndOf(today)];
  // Does not check the limits itself. The arrows below are disabled at both ends of the window,
  // and that is what keeps the visible month inside it.
  const moveMonth = (step: number) =>
    state.change({ visibleMonth: startOfLocalMonth(visibleMonth, step) });

  // Reads the draft from the state when pressed instead of using the rendered one. With the
  // rendered draft as a dependency, each selection would create a new function and every memoized
  // cell would render again.
  const pressDate = useCallback(
    (date: string) => {
      // Asks about the draft as it was before the press, so it has to run before the change. It
      // only decides whether the message appears; what happens to the draft is left to
      // withPressedDate.
      if (!hasRoomFor(state.read().draft, date)) show(t('coachLaunch.customDateLimit'), 'error');
      changeDraft((old) => withPressedDate(old, date));
      trackMobileEvent('coach_availability_range_select', { days: 1, source: 'inline_calendar' });
    },
    [changeDraft, show, state, t],
  );

  function chooseSpan(days: number) {
    // A falsy result means that the span could not be applied. The state is then left alone, so
    // the dates chosen earlier stay selected and only the message appears.
    const extended = withSpan(draft, days, windowEnd);
    if (extended) state.change({ draft: extended });
    else show(t('coachLaunch.consecutiveOutsideRange'), 'error');
  }

  // Turns a day into plain values, so that the shallow comparison of memo can tell which cells
  // changed. Selecting one more date flips the selected flag of that cell alone. Both limits can
  // be pressed: if today is 10 May and the window ends on 9 June, then 9 May and 10 June are the
  // nearest disabled days. The comparison is between strings, so it relies on keys that sort in
  // date order.
  function dayCell(day: Date) {
    const date = formatDateKey(day);
    return (
      <DayCell
        key={date}
        date={date}
        disabled={date < today || date > windowEnd}
        onPress={pressDate}
        selected={draft.dates.includes(date)}
        slotCount={slotsOn(slotsByDate, date).length}
      />
    );
  }

  // The arrows compare months and not dates. On 10 May, with May visible, the back arrow is
  // disabled even though 1 May lies before today; with a window that ends on 9 June, the forward
  // arrow works in May and stops in June. Places in the grid without a day are passed on as they
  // are, without a cell.
  return (
    <Card>
      <SectionTitle
        subtitle={textForCount(t, locale, 'coachLaunch.selectedDateCount', {
          count: draft.dates.length,
        })}
        title={t('coachLaunch.chooseTeachingDate')}
        variant="h3"
      />
      <View style={styles.month}>
        <IconButton
          disabled={monthOf(firstOfMonth) <= monthOf(today)}
          icon="chevron-back"
          label={t('coachLaunch.previousMonth')}
          onPress={() => moveMonth(-1)}
        />
        <AppText variant="h3">{monthAndYear(firstOfMonth, locale)}</AppText>
        <IconButton
          disabled={monthOf(firstOfMonth) >= monthOf(windowEnd)}
          icon="chevron-forward"
          label={t('coachLaunch.nextMonth')}
          onPress={() => moveMonth(1)}
        />
      </View>
      <MonthGrid
        days={calendarMonthCells(visibleMonth).map((day) => day && dayCell(day))}
        weekdays={calendarWeekdayLabels(locale)}
      />
      <Rail>
        {QUICK_SPANS.map((count) => (
          <Chip
            key={count}
            label={fill(t('coachLaunch.consecutiveDaysQuick'), { count })}
            onPress={() => chooseSpan(count)}
            role="button"
          />
        ))}
      </Rail>
      <LegendDot color={colors.success} label={t('coachLaunch.calendarSlotLegend')} />
    </Card>
  );
}

interface DayCellProps {
  date: string;
  slotCount: number;
  selected: boolean;
  disabled: boolean;
  /**
   * Receives the date, so one function can serve all cells and no cell needs a closure from its
   * parent.
   */
  onPress: (date: string) => void;
}

/**
 * Renders again when a prop changes or when one of its own hooks reports a change, such as a new
 * language or theme.
 */
const DayCell = memo(function DayCell(cell: DayCellProps) {
  const { date, slotCount, selected, disabled, onPress } = cell;
  const { t, locale } = useI18n();
  const { colors } = useTheme();
  const styles = useStyles();
  const count = textForCount(t, locale, 'coachLaunch.timeRangeCount', { count: slotCount });
  // A selected cell is filled with the action colour, so its dot takes the colour of the text on
  // it. A day without slots still gets a dot, but a transparent one, which keeps the numbers of
  // all cells at the same height.
  const dot = selected ? colors.textOnPrimary : colors.success;
  return (
    <AppPressable
      aria-checked={selected}
      aria-label={numericDate(date, locale) + (slotCount > 0 ? `, ${count}` : '')}
      disabled={disabled}
      onPress={() => onPress(date)}
      role="checkbox"
      style={[styles.day, selected && styles.selected]}
    >
      <AppText
        maxFontSizeMultiplier={1.3}
        style={selected && styles.selectedNumber}
        variant="small"
      >
        {dayNumber(date)}
      </AppText>
      <Dot color={slotCount > 0 ? dot : 'transparent'} size={4} />
    </AppPressable>
  );
});

const useStyles = createStyles(({ colors, radius }) => ({
  month: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  day: { alignItems: 'center', gap: 2, borderRadius: radius.md },
  selected: { backgroundColor: colors.actionPrimary },
  selectedNumber: { color: colors.textOnPrimary, fontWeight: '700' },
}));
