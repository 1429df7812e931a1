/*
 * Shows options as a radio group in a bottom sheet and reports the one that is pressed. It stores
 * no choice: the check mark follows `selectedValue`, so a press shows only once the caller passes
 * the new value back. The caller also owns `visible` and must clear it in `onClose`.
 */
import { View } from 'react-native';

import { AppPressable } from './AppPressable';
import { AppText } from './AppText';
import { BottomSheet } from './BottomSheet';
import { createStyles } from './createStyles';
import { Icon } from './Icon';
import { surfaceColors, useTheme } from './theme';

/**
 * The type parameter lets a caller's union of texts reach `onSelect` without a cast.
 */
export interface FilterOption<Value extends string = string> {
  /** Unique within the list. */
  value: Value;
  label: string;
}

interface SingleSelectFilterSheetProps<Value extends string> {
  visible: boolean;
  title: string;
  closeLabel: string;
  options: readonly FilterOption<Value>[];
  /**
   * When it equals no option's value, no option is checked.
   */
  selectedValue: Value;
  /**
   * Also called when the option that already holds is pressed, so it must bear the same value
   * again.
   */
  onSelect: (value: Value) => void;
  onClose: () => void;
}

/** A list of options of which one holds. The caller hides it through `visible`. */
export function SingleSelectFilterSheet<Value extends string>({
  visible,
  title,
  closeLabel,
  options,
  selectedValue,
  onSelect,
  onClose,
}: SingleSelectFilterSheetProps<Value>) {
  const { colors } = useTheme();
  const styles = useStyles();
  return (
    <BottomSheet
      closeButton
      closeLabel={closeLabel}
      onClose={onClose}
      title={title}
      visible={visible}
    >
      <View aria-label={title} role="radiogroup" style={styles.options}>
        {options.map(({ value, label }) => {
          const checked = value === selectedValue;
          return (
            <AppPressable
              key={value}
              aria-checked={checked}
              onPress={() => {
                // The choice is reported before the sheet is asked to close. `onClose` runs for a
                // dismissal too, so it cannot tell whether something was chosen. A promise from
                // `onSelect` is not awaited.
                onSelect(value);
                onClose();
              }}
              role="radio"
              style={[styles.option, checked && styles.optionChecked]}
            >
              <AppText style={[styles.label, checked && styles.labelChecked]}>{label}</AppText>
              <Icon
                color={checked ? colors.primary : colors.border}
                name={checked ? 'checkmark-circle' : 'ellipse-outline'}
                size={22}
              />
            </AppPressable>
          );
        })}
      </View>
    </BottomSheet>
  );
}

/**
 * The checked styles come second in their style arrays, so their colours replace the plain ones.
 */
const useStyles = createStyles(({ colors, radius, spacing }) => ({
  options: { gap: spacing.space2 },
  option: {
    minHeight: 52,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.space3,
    paddingHorizontal: spacing.space4,
    paddingVertical: spacing.space2,
    borderRadius: radius.lg,
    backgroundColor: colors.pageBackground,
  },
  optionChecked: { backgroundColor: surfaceColors.selected },
  label: { flex: 1 },
  labelChecked: { color: colors.primary, fontWeight: '800' },
}));
