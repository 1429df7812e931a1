import { useMemo } from 'react';
import { View } from 'react-native';

import { addDaysToDateKey } from '@/domain/dateKeys';
import { fill } from '@/i18n/fill';
import { useI18n } from '@/i18n/I18nProvider';
import { textForCount } from '@/i18n/textForCount';
import { AppText } from '@/ui/content/AppText';
import { DetailPill } from '@/ui/content/DetailPill';
import { SectionTitle } from '@/ui/content/SectionTitle';
import { StatusPill } from '@/ui/content/StatusPill';
import { createStyles } from '@/ui/createStyles';
import { Notice } from '@/ui/states/Notice';
import { Skeleton } from '@/ui/states/Skeleton';
import { useTheme } from '@/ui/theme';

import { errorCopy } from '../errorCopy';
import type { StepProps } from '../stepProps';
import { useWizardFields } from '../useBookingWizard';
import { DateRail } from './DateRail';
import { EmptyDay } from './EmptyDay';
import { countsByDay } from './monthDays';
import { SelectedTimesSummary } from './SelectedTimesSummary';
import { SlotRow } from './SlotRow';

/** All days and times in this step are local to the resort. */
export function DateTimeStep({ wizard, init }: StepProps) {
  const { t } = useI18n();
  const styles = useStyles();
  const model = useWizardFields(
    wizard,
    'today',
    'timeZone',
    'selectedDate',
    'monthSlots',
    'slotsLoading',
    'slotSelectionStale',
    'selectedSlots',
    'totalHours',
  );
  const { timeZone, monthSlots, selectedSlots, totalHours } = model;
  const availabilityCounts = useMemo(() => countsByDay(monthSlots), [monthSlots]);
  const { minBookingHours, minAdvanceHours } = init.bookingPolicy;
  return (
    <>
      <View style={styles.head}>
        <AppText role="heading" variant="h2">
          {t('booking.dateTimeTitle')}
        </AppText>
        <DetailPill icon="time-outline" label={t('booking.localTime')} tone="strong" />
      </View>
      <DateRail
        availabilityCounts={availabilityCounts}
        loading={model.slotsLoading}
        minDate={model.today}
        onSelect={wizard.setSelectedDate}
        onMonthChange={wizard.showMonthOf}
        selectedDate={model.selectedDate}
      />
      {model.slotSelectionStale ? (
        <Notice
          action={
            selectedSlots.length > 0
              ? { label: t('booking.keepOtherTimes'), onPress: wizard.keepOtherSlots }
              : undefined
          }
          text={t(selectedSlots.length > 0 ? 'booking.someTimesTaken' : 'booking.slotStale')}
          tone="warning"
        />
      ) : null}
      {selectedSlots.length > 0 ? (
        <SelectedTimesSummary
          hours={totalHours}
          onRemove={wizard.removeSelectedSlot}
          slots={selectedSlots}
          timeZone={timeZone}
        />
      ) : null}
      <DayTimes init={init} wizard={wizard} />
      <AppText color="textSecondary" variant="caption">
        {fill(t('booking.minBooking'), { hours: minBookingHours })}
        {` · ${fill(t('booking.minAdvance'), { hours: minAdvanceHours })}`}
      </AppText>
    </>
  );
}

function DayTimes({ wizard, init }: StepProps) {
  const { t, locale } = useI18n();
  const { radius } = useTheme();
  const styles = useStyles();
  const model = useWizardFields(
    wizard,
    'timeZone',
    'selectedDate',
    'monthSlots',
    'slotsLoading',
    'slotError',
    'pricingError',
    'earlierOrderId',
    'selectedSlots',
  );
  const { selectedDate, slotsLoading, earlierOrderId } = model;
  const slots = model.monthSlots?.get(selectedDate) ?? [];
  const error = slotsLoading
    ? undefined
    : (model.slotError ?? (earlierOrderId ? undefined : model.pricingError));
  const count = slots.length;
  const countText = textForCount(t, locale, 'booking.availableSlotsCount', { count });
  return (
    <>
      <SectionTitle
        title={t('booking.availableSlots')}
        trailing={count > 0 && <StatusPill label={countText} tone="info" />}
        variant="h3"
      />
      {slotsLoading ? <Skeleton height={48} radius={radius.lg} /> : null}
      {error ? (
        <Notice
          action={{ label: t('booking.retry'), onPress: wizard.retryStepRequests }}
          icon="cloud-offline-outline"
          text={errorCopy(error, t)}
          tone="danger"
        />
      ) : null}
      {!slotsLoading && !error && count === 0 ? (
        <EmptyDay
          coachId={init.coach.coachId}
          onNextDay={() => wizard.setSelectedDate(addDaysToDateKey(selectedDate, 1))}
        />
      ) : null}
      {count > 0 ? (
        <View aria-label={t('booking.availableSlots')} role="group" style={styles.grid}>
          {slots.map((slot) => (
            <SlotRow
              key={slot.id}
              onToggle={wizard.toggleSlot}
              selected={model.selectedSlots.some(({ id }) => id === slot.id)}
              slot={slot}
              timeZone={model.timeZone}
            />
          ))}
        </View>
      ) : null}
    </>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  head: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: spacing.space1,
  },
  grid: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'space-between',
    rowGap: spacing.space2,
  },
}));
