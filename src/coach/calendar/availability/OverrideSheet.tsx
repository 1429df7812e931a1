/*
 * Lists the dates of the draft on a bottom sheet and lets each of them have its own time ranges.
 * Edits go straight into the draft through changeDraft, so the done button has nothing to save and
 * does the same as closing. The only state kept here is which date is expanded; everything else is
 * read from the draft on each render.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { dateKeyLabel } from '@/domain/dateKeys';
import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { Icon } from '@/ui/content/Icon';
import { AppButton } from '@/ui/controls/AppButton';
import { AppPressable } from '@/ui/controls/AppPressable';
import { IconButton } from '@/ui/controls/IconButton';
import { createStyles } from '@/ui/createStyles';
import { BottomSheet } from '@/ui/overlays/BottomSheet';
import { useTheme } from '@/ui/theme';

import { type Draft, rangesOn, withoutDate, withoutOverride, withOverride } from './draft';
import { rangesLabel, TimeRangeList } from './TimeRangeList';

interface OverrideSheetProps {
  visible: boolean;
  draft: Draft;
  minMinutes: number;
  /**
   * Takes a function from the old draft to the new one, so a change builds on the draft that the
   * owner holds and not on the one last rendered.
   */
  changeDraft: (change: (draft: Draft) => Draft) => void;
  onClose: () => void;
}

/** Sets different times for single dates. Only one date is expanded at a time. */
export function OverrideSheet(sheet: OverrideSheetProps) {
  const { visible, draft, minMinutes, changeDraft, onClose } = sheet;
  const { t, locale } = useI18n();
  const { colors } = useTheme();
  const styles = useStyles();
  // Undefined while all rows are collapsed. Because this is a single date, opening a row also
  // closes the one that was open.
  const [expanded, setExpanded] = useState<string>();

  // Serves both for removing a date and for returning it to the default times, as the two
  // functions have the same signature. The row is collapsed if it was the expanded one; otherwise
  // a removed date would come back expanded when it is selected again. Dropping another date
  // leaves the open row alone.
  function drop(date: string, without: typeof withoutDate) {
    changeDraft((old) => without(old, date));
    if (date === expanded) setExpanded(undefined);
  }

  function dateRow(date: string) {
    const isExpanded = date === expanded;
    // Tests for undefined and not for length, so an empty list of ranges would still count as an
    // override.
    const isOverridden = draft.overrides[date] !== undefined;
    // The remove button sits beside the pressable part and not inside it, so pressing it does not
    // also toggle the row. The list starts with the ranges in force on the date, and its first
    // change stores the whole list as the override: with two default ranges and a change to the
    // second, the date gets its own copy of both. From then on the button for returning to the
    // default times is shown.
    return (
      <View key={date} style={styles.date}>
        <View style={styles.line}>
          <AppPressable
            aria-expanded={isExpanded}
            onPress={() => setExpanded(isExpanded ? undefined : date)}
            style={[styles.line, styles.grown]}
          >
            <View style={styles.grown}>
              <AppText variant="h3">
                {dateKeyLabel(date, locale, { month: 'short', day: 'numeric', weekday: 'short' })}
              </AppText>
              <AppText color={isOverridden ? 'primary' : 'textSecondary'} variant="small">
                {rangesLabel(rangesOn(draft, date))}
              </AppText>
            </View>
            <Icon color={colors.textSecondary} name={isExpanded ? 'chevron-up' : 'chevron-down'} />
          </AppPressable>
          <IconButton
            color={colors.danger}
            icon="close-circle-outline"
            label={t('coachLaunch.removeDraftDate')}
            onPress={() => drop(date, withoutDate)}
          />
        </View>
        {isExpanded && (
          <TimeRangeList
            addLabel={t('coachLaunch.addTimeRangeForDate')}
            minMinutes={minMinutes}
            onChange={(ranges) => changeDraft((old) => withOverride(old, date, ranges))}
            ranges={rangesOn(draft, date)}
          />
        )}
        {isExpanded && isOverridden && (
          <AppButton
            label={t('coachLaunch.useDefaultTime')}
            onPress={() => drop(date, withoutOverride)}
            size="sm"
            variant="secondary"
          />
        )}
      </View>
    );
  }

  // The rows are built only while the sheet is visible, so changes to the draft made elsewhere
  // cost no work for hidden rows. They follow the order of the dates in the draft.
  return (
    <BottomSheet
      closeButton
      closeLabel={t('common.close')}
      footer={<AppButton label={t('common.done')} onPress={onClose} />}
      onClose={onClose}
      subtitle={t('coachLaunch.adjustIndividualDatesHint')}
      title={t('coachLaunch.adjustIndividualDates')}
      visible={visible}
    >
      <View>{visible && draft.dates.map(dateRow)}</View>
    </BottomSheet>
  );
}

const useStyles = createStyles(({ colors, spacing }) => ({
  date: {
    gap: spacing.space3,
    paddingVertical: spacing.space3,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderColor: colors.border,
  },
  line: { flexDirection: 'row', alignItems: 'center', gap: spacing.space2 },
  grown: { flex: 1 },
}));
