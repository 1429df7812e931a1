import { memo } from 'react';

import { dateKeyLabel } from '@/domain/dateKeys';
import { useI18n } from '@/i18n/I18nProvider';
import { Card } from '@/ui/content/Card';
import { SectionTitle } from '@/ui/content/SectionTitle';
import { StatusPill } from '@/ui/content/StatusPill';

import type { AvailabilitySlot } from '../../coachAvailability';
import { useCountText } from '../useCountText';
import { ManagedSlot, type SlotManagement } from './ManagedSlot';

interface SlotDayProps extends SlotManagement {
  date: string;
  slots: readonly AvailabilitySlot[];
  /** The slot of this day whose editor is open. */
  editingId: string | undefined;
}

export const SlotDay = memo(function SlotDay({
  date,
  slots,
  editingId,
  ...management
}: SlotDayProps) {
  const { locale } = useI18n();
  const count = useCountText()('coachLaunch.timeRangeCount', slots.length);
  return (
    <Card>
      <SectionTitle
        title={dateKeyLabel(date, locale, { month: 'long', day: 'numeric', weekday: 'long' })}
        trailing={<StatusPill label={count} tone="neutral" />}
        variant="h3"
      />
      {slots.map((slot) => (
        <ManagedSlot key={slot.id} isEditing={slot.id === editingId} slot={slot} {...management} />
      ))}
    </Card>
  );
});
