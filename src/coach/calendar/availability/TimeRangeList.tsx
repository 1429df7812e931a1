/*
 * Edits a list of time ranges, with one picker for each and buttons to add and remove. It keeps no
 * state of its own: a change builds a new array, which goes to onChange as a whole and has to come
 * back as the ranges prop. The array passed in is not modified, so the parent can compare or reuse
 * it.
 */
import { View } from 'react-native';

import { fill } from '@/i18n/fill';
import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { AppButton } from '@/ui/controls/AppButton';
import { IconButton } from '@/ui/controls/IconButton';
import { createStyles } from '@/ui/createStyles';
import { useTheme } from '@/ui/theme';

import { rangeLabel, type WallTimeRange } from '../timeGrid';
import { MAX_RANGES, suggestNextTimeRange } from './draft';
import { InlineTimeRangePicker } from './InlineTimeRangePicker';

/**
 * Keeps the given order and gives an empty string for an empty list.
 */
export const rangesLabel = (ranges: readonly WallTimeRange[]) => ranges.map(rangeLabel).join(', ');

interface TimeRangeListProps {
  ranges: readonly WallTimeRange[];
  minMinutes: number;
  addLabel: string;
  onChange: (ranges: readonly WallTimeRange[]) => void;
}

/** The time ranges of one day, or the default ranges for all days without their own. */
export function TimeRangeList({ ranges, minMinutes, addLabel, onChange }: TimeRangeListProps) {
  const { t } = useI18n();
  const { colors } = useTheme();
  const styles = useStyles();
  // Also true for a list that is already longer than the limit, which can then shrink but not
  // grow.
  const isFull = ranges.length >= MAX_RANGES;
  // Ranges have no id and two of them may hold the same times, so the position serves as key and
  // as the way to find a range again. Removing the second of three leaves the first and the third,
  // now numbered 1 and 2. The last range has no remove button, so removing cannot empty the list.
  // A suggested range goes to the end, and nothing is sorted here.
  return (
    <>
      {ranges.map((range, index) => (
        <View key={index} style={styles.range}>
          <View style={styles.head}>
            <AppText color="textSecondary" variant="small">
              {fill(t('coachLaunch.timeRangeNumber'), { number: index + 1 })}
            </AppText>
            {ranges.length > 1 && (
              <IconButton
                color={colors.danger}
                icon="trash-outline"
                label={t('coachLaunch.removeTimeRange')}
                onPress={() => onChange(ranges.filter((_, place) => place !== index))}
                size={18}
                style={styles.remove}
              />
            )}
          </View>
          <InlineTimeRangePicker
            {...range}
            minimumMinutes={minMinutes}
            onChange={(changed) =>
              onChange(ranges.map((old, at) => (at === index ? changed : old)))
            }
          />
        </View>
      ))}
      <AppButton
        disabled={isFull}
        label={addLabel}
        onPress={() => onChange([...ranges, suggestNextTimeRange(ranges)])}
        size="sm"
        variant="secondary"
      />
      {isFull && (
        <AppText color="textSecondary" variant="caption">
          {t('coachLaunch.timeRangeLimit')}
        </AppText>
      )}
    </>
  );
}

/**
 * The negative margin keeps the remove button from making the head taller than its text needs.
 */
const useStyles = createStyles(({ spacing }) => ({
  range: { gap: spacing.space2 },
  head: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  remove: { marginVertical: -spacing.space2 },
}));
