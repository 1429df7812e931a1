import { memo } from 'react';

import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { ChoiceTile } from '@/ui/controls/ChoiceTile';
import { createStyles } from '@/ui/createStyles';

import type { BookingSlot } from '../../bookingTypes';
import { slotTimes } from '../lessonTexts';

interface SlotRowProps {
  slot: BookingSlot;
  selected: boolean;
  timeZone: string;
  onToggle: (slot: BookingSlot) => void;
}

export const SlotRow = memo(function SlotRow({ slot, selected, timeZone, onToggle }: SlotRowProps) {
  const { t } = useI18n();
  const styles = useStyles();
  const times = slotTimes(slot, timeZone);
  const duration = `${slot.hours}${t('booking.hoursUnit')}`;
  return (
    <ChoiceTile
      aria-label={[times, duration, t('booking.localTime')].join(' · ')}
      checked={selected}
      onPress={() => onToggle(slot)}
      role="checkbox"
      style={styles.slot}
      ticked
    >
      <AppText adjustsFontSizeToFit minimumFontScale={0.78} numberOfLines={1} variant="h3">
        {times}
      </AppText>
      <AppText color={selected ? 'primary' : 'textSecondary'} variant="caption">
        {duration}
      </AppText>
    </ChoiceTile>
  );
});

const useStyles = createStyles(() => ({ slot: { width: '48.5%' } }));
