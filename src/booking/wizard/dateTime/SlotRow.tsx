import { memo } from 'react';
import { useWindowDimensions } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { ChoiceTile } from '@/ui/controls/ChoiceTile';

import type { BookingSlot } from '../../bookingTypes';
import { slotTimes } from '../lessonTexts';

/** From this text size on, two tiles beside each other would cut off the times. */
const LARGE_TEXT = 1.5;

interface SlotRowProps {
  slot: BookingSlot;
  selected: boolean;
  timeZone: string;
  onToggle: (slot: BookingSlot) => void;
}

export const SlotRow = memo(function SlotRow({ slot, selected, timeZone, onToggle }: SlotRowProps) {
  const { t } = useI18n();
  const { fontScale } = useWindowDimensions();
  const times = slotTimes(slot, timeZone);
  const duration = `${slot.hours}${t('booking.hoursUnit')}`;
  return (
    <ChoiceTile
      aria-label={[times, duration, t('booking.localTime')].join(' · ')}
      checked={selected}
      onPress={() => onToggle(slot)}
      role="checkbox"
      style={{ width: fontScale < LARGE_TEXT ? '48.5%' : '100%' }}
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
