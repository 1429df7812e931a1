/*
 * Draws one day of the list as a card with its date, its number of slots and a row for each slot.
 */
import { memo } from 'react';

import { dateKeyLabel } from '@/domain/dateKeys';
import { useI18n } from '@/i18n/I18nProvider';
import { textForCount } from '@/i18n/textForCount';
import { Card } from '@/ui/content/Card';
import { SectionTitle } from '@/ui/content/SectionTitle';
import { StatusPill } from '@/ui/content/StatusPill';

import type { AvailabilitySlot } from '../../coachAvailabilityApi';
import type { SlotEdit } from './AvailabilityEditor';
import { ManagedSlot, type SlotManagement } from './ManagedSlot';

interface SlotDayProps extends SlotManagement {
  date: string;
  slots: readonly AvailabilitySlot[];
  /** Set only if the edited slot is on this day. */
  edit: SlotEdit | undefined;
}

/**
 * The memo works only while the parent passes the same functions, writes and slot array.
 * Collecting the shared props into a new object does no harm, since they are spread again onto
 * each row. When a card does render, all its rows render with it. If the second of three slots is
 * being edited, that row gets the range and the other two get undefined.
 */
export const SlotDay = memo(function SlotDay({ date, slots, edit, ...management }: SlotDayProps) {
  const { t, locale } = useI18n();
  const count = textForCount(t, locale, 'coachLaunch.timeRangeCount', { count: slots.length });
  return (
    <Card>
      <SectionTitle
        title={dateKeyLabel(date, locale, { month: 'long', day: 'numeric', weekday: 'long' })}
        trailing={<StatusPill label={count} tone="neutral" />}
        variant="h3"
      />
      {slots.map((slot) => (
        <ManagedSlot
          key={slot.id}
          editedRange={slot.id === edit?.slotId ? edit.range : undefined}
          slot={slot}
          {...management}
        />
      ))}
    </Card>
  );
});
