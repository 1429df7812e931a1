/*
 * Shows a coach's slots as a timeline of three days, a week or a month, below the counts, the tabs
 * and the toolbar that choose the period. The schedule hook supplies the period, its slots and the
 * actions that change it. Pressing a slot in any view hands it to the sheet hook, whose slot then
 * makes the detail modal appear. The sheet hook receives the schedule too, so both work on the
 * same data.
 */
import { View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { Card } from '@/ui/content/Card';
import { LinkRow } from '@/ui/controls/LinkRow';
import { SegmentedTabs } from '@/ui/controls/SegmentedTabs';
import { createStyles } from '@/ui/createStyles';
import { AppScreen } from '@/ui/layout/AppScreen';

import { LegendDot } from '../LegendDot';
import { STATUS_TEXTS } from '../statusLabel';
import { MonthSchedule } from './MonthSchedule';
import { periodTitle, VIEW_MODES } from './period';
import { PeriodToolbar } from './PeriodToolbar';
import { ScheduleHero } from './ScheduleHero';
import { SlotDetailModal } from './SlotDetailModal';
import { STATUS_PALETTE, STATUS_SHAPES } from './slotLook';
import { ThreeDayTimeline } from './ThreeDayTimeline';
import { UnknownPeriod } from './UnknownPeriod';
import { useSchedule } from './useSchedule';
import { useSlotSheet } from './useSlotSheet';
import { WeekSchedule } from './WeekSchedule';

/**
 * The screen doesn't navigate itself: it reports that an order or the availability editor should
 * open.
 */
interface CoachScheduleScreenProps {
  openOrder: (orderId: string) => void;
  openAvailability: () => void;
}

export function CoachScheduleScreen({ openOrder, openAvailability }: CoachScheduleScreenProps) {
  const { t, locale } = useI18n();
  const styles = useStyles();
  const schedule = useSchedule();
  // Must follow useSchedule, whose result it needs. The sheet lives here and not in a view, so it
  // doesn't depend on which view is mounted.
  const sheet = useSlotSheet(schedule);
  const { mode, dates, zone, slotsByDate, isKnown } = schedule;
  // The props that all three views share. They are spread into the view, so a memoized view
  // compares the single values and not this object, which is new in each render.
  const days = { dates, slotsByDate, zone, onPressSlot: sheet.open };

  // A view is only rendered once the period is known, so that days still loading don't look like
  // free ones; until then UnknownPeriod stands in and offers a retry. The modal is keyed by slot
  // and zone, so a change of either mounts it afresh instead of carrying over its local state.
  return (
    <>
      <AppScreen onRefresh={schedule.retry} refreshing={schedule.refreshing} style={styles.page}>
        <ScheduleHero counts={schedule.counts} zone={zone} />
        <SegmentedTabs
          onSelect={schedule.chooseMode}
          selected={mode}
          tabs={VIEW_MODES.map((value) => ({ value, label: t(`coachSchedule.view.${value}`) }))}
        />
        <PeriodToolbar
          onMove={schedule.move}
          onToday={schedule.goToToday}
          title={periodTitle(mode, dates, locale)}
        />
        <View style={styles.legend}>
          {(['booked', 'awaiting', 'available', 'blocked'] as const).map((status) => (
            <LegendDot
              key={status}
              color={STATUS_PALETTE[status].mark}
              label={t(STATUS_TEXTS[status])}
              shape={STATUS_SHAPES[status]}
            />
          ))}
        </View>
        {!isKnown && <UnknownPeriod failed={schedule.failed} onRetry={schedule.retry} />}
        {isKnown && mode === 'threeDays' && <ThreeDayTimeline {...days} />}
        {isKnown && mode === 'week' && <WeekSchedule {...days} />}
        {isKnown && mode === 'month' && (
          <MonthSchedule {...days} onSelect={schedule.select} selected={schedule.selected} />
        )}
        <Card>
          <LinkRow
            icon="options-outline"
            onPress={() => openAvailability()}
            subtitle={t('coachSchedule.manageAvailabilityHint')}
            title={t('coachSchedule.manageAvailability')}
          />
        </Card>
      </AppScreen>
      {sheet.slot ? (
        <SlotDetailModal
          key={`${sheet.slot.id} ${zone}`}
          openOrder={openOrder}
          sheet={sheet}
          slot={sheet.slot}
          zone={zone}
        />
      ) : null}
    </>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  page: { gap: spacing.space3, paddingVertical: spacing.space4 },
  legend: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: spacing.space4 },
}));
