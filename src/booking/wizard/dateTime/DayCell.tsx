import { memo } from 'react';
import { View } from 'react-native';

import { fill } from '@/i18n/fill';
import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { AppPressable } from '@/ui/controls/AppPressable';
import { createStyles } from '@/ui/createStyles';
import { surfaceColors } from '@/ui/theme';

import { availabilityLevel, type RailDay } from './monthDays';

export const DAY_CELL_WIDTH = 52;

const LEVEL_LABELS = {
  loading: 'booking.availabilityLoadingShort',
  none: 'booking.noSlotsShort',
  tight: 'booking.inventoryTight',
  some: 'booking.availableSlotsCount',
  plenty: 'booking.inventoryRecommended',
} as const;

interface DayCellProps {
  day: RailDay;
  /** Undefined while the month is loading. */
  slotCount: number | undefined;
  selected: boolean;
  isToday: boolean;
  isPast: boolean;
  onSelect: (date: string) => void;
}

export const DayCell = memo(function DayCell({
  day,
  slotCount,
  selected,
  isToday,
  isPast,
  onSelect,
}: DayCellProps) {
  const { t } = useI18n();
  const styles = useStyles();
  const level = slotCount === undefined ? 'loading' : availabilityLevel(slotCount);
  const levelLabel = fill(t(LEVEL_LABELS[level]), { count: slotCount ?? 0 });
  const name = isToday ? t('booking.today') : day.weekday;
  return (
    <AppPressable
      // Starts with the visible text, because voice control matches it.
      aria-label={`${name} ${day.day} ${day.month}, ${levelLabel}`}
      aria-selected={selected}
      disabled={isPast}
      onPress={() => onSelect(day.value)}
      style={[styles.cell, selected && styles.selected]}
    >
      <AppText
        color={selected ? 'primary' : 'textSecondary'}
        maxFontSizeMultiplier={1.4}
        style={styles.date}
        variant="caption"
      >
        {`${name}\n`}
        <AppText color={selected ? 'primary' : 'textPrimary'} variant="h3">
          {day.day}
        </AppText>
      </AppText>
      <View style={[styles.bar, !!slotCount && (level === 'tight' ? styles.tight : styles.free)]} />
    </AppPressable>
  );
});

const useStyles = createStyles(({ colors, radius, spacing }) => ({
  cell: {
    width: DAY_CELL_WIDTH,
    alignItems: 'center',
    gap: 2,
    paddingVertical: spacing.space2,
    borderWidth: 1,
    borderColor: colors.border,
    borderRadius: radius.lg,
  },
  selected: { borderColor: colors.primary, backgroundColor: surfaceColors.selected },
  date: { textAlign: 'center' },
  bar: { width: 18, height: 4, borderRadius: radius.full },
  tight: { backgroundColor: colors.warning },
  free: { backgroundColor: colors.primary },
}));
