/*
 * Shows a start and an end time with the length between them, and lets either be picked from a
 * grid of half-hour times. The range belongs to the parent: a pick becomes a new range, goes out
 * through onChange and has to come back through the props. The only state kept here is which of
 * the two times is being picked, and that also decides whether the sheet is open.
 */
import { useState } from 'react';
import { View } from 'react-native';

import { minutesOfWallTime } from '@/domain/zonedTime';
import { useI18n } from '@/i18n/I18nProvider';
import { Icon } from '@/ui/content/Icon';
import { StatusPill } from '@/ui/content/StatusPill';
import { Chip } from '@/ui/controls/Chip';
import { createStyles } from '@/ui/createStyles';
import { BottomSheet } from '@/ui/overlays/BottomSheet';
import { useTheme } from '@/ui/theme';

import { TimeField } from '../TimeField';
import { halfHourTimeGrid, type RangeField, type WallTimeRange, withPickedTime } from '../timeGrid';

/**
 * The first text is the title of the sheet and also the label of its radio group, the second is
 * the subtitle.
 */
const SHEET_TEXTS = {
  start: ['coachLaunch.chooseStartTime', 'coachLaunch.chooseStartThenEnd'],
  end: ['coachLaunch.chooseEndTime', 'coachLaunch.chooseFilteredEndTime'],
} as const;

interface InlineTimeRangePickerProps extends WallTimeRange {
  /**
   * Goes both to the grid of offered times and to withPickedTime, so both work with the same
   * minimum.
   */
  minimumMinutes: number;
  onChange: (range: WallTimeRange) => void;
}

function lengthText({ start, end }: WallTimeRange): string {
  // From 09:00 to 10:30 is 90 minutes, so 1.5 and "1.5h"; from 09:00 to 11:00 gives "2h" without a
  // decimal. If the subtraction gives NaN, the fallback makes it "0h".
  const hours = (minutesOfWallTime(end) - minutesOfWallTime(start)) / 60 || 0;
  return `${Number.isInteger(hours) ? hours : hours.toFixed(1)}h`;
}

/**
 * Picks a start and an end, each on its own sheet. Choosing the start opens the sheet for the end.
 */
export function InlineTimeRangePicker({
  minimumMinutes,
  onChange,
  ...range
}: InlineTimeRangePickerProps) {
  const { t } = useI18n();
  const { colors } = useTheme();
  const styles = useStyles();
  // Undefined while no sheet is open.
  const [field, setField] = useState<RangeField>();

  function pick(chosen: RangeField, time: string) {
    onChange(withPickedTime(range, chosen, time, minimumMinutes));
    // After a start, the sheet stays open and changes to the end times. Those are computed from
    // the start in the props, so the parent must have stored the new range for them to fit.
    setField(chosen === 'start' ? 'end' : undefined);
  }

  return (
    <View style={styles.row}>
      <TimeField
        label={t('coachLaunch.start')}
        onPress={() => setField('start')}
        time={range.start}
      />
      <Icon color={colors.textSecondary} name="arrow-forward" size={16} />
      <TimeField label={t('coachLaunch.end')} onPress={() => setField('end')} time={range.end} />
      <StatusPill label={lengthText(range)} style={styles.length} tone="info" />
      {field ? (
        <BottomSheet
          closeButton
          closeLabel={t('coachLaunch.closeTimePicker')}
          onClose={() => setField(undefined)}
          subtitle={t(SHEET_TEXTS[field][1])}
          title={t(SHEET_TEXTS[field][0])}
          visible
        >
          <View aria-label={t(SHEET_TEXTS[field][0])} role="radiogroup" style={styles.options}>
            {halfHourTimeGrid(field, range.start, minimumMinutes).map((time) => (
              <View key={time} style={styles.option}>
                <Chip
                  active={time === range[field]}
                  label={time}
                  onPress={() => pick(field, time)}
                  role="radio"
                />
              </View>
            ))}
          </View>
        </BottomSheet>
      ) : null}
    </View>
  );
}

/**
 * An option takes at least a quarter of the width, so at most four fit in a line. The negative
 * margin cancels the padding of the outer options and lines them up with the rest of the sheet.
 */
const useStyles = createStyles(({ spacing }) => ({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.space2 },
  length: { alignSelf: 'center' },
  options: { flexDirection: 'row', flexWrap: 'wrap', marginHorizontal: -spacing.space1 },
  option: { minWidth: '25%', padding: spacing.space1 },
}));
