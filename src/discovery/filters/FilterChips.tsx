/*
 * Renders a labelled row of wrapping chips inside a filter field. It holds no selection: the
 * caller decides which chips are active and handles each press.
 */
import { View } from 'react-native';

import { Chip } from '@/ui/controls/Chip';
import { createStyles } from '@/ui/createStyles';

import { FilterField } from './FilterField';

interface FilterChipsProps<Value> {
  label: string;
  options: readonly { value: Value; label: string }[];
  /**
   * Asked once per option on each render. Unless `multiple` is set, the caller must make at most
   * one value active, because nothing here enforces it.
   */
  isActive: (value: Value) => boolean;
  onPress: (value: Value) => void;
  /** Whether several chips can be selected at the same time. */
  multiple?: boolean | undefined;
  minor?: boolean | undefined;
}

/** A field whose value is selected with chips. */
export function FilterChips<Value extends string | number>({
  label,
  options,
  isActive,
  onPress,
  multiple = false,
  minor,
}: FilterChipsProps<Value>) {
  const styles = useStyles();
  // Group and chip roles go in pairs, radiogroup with radio and group with checkbox. The group
  // repeats the label because FilterField hides its visible text from screen readers.
  return (
    <FilterField label={label} minor={minor}>
      <View aria-label={label} role={multiple ? 'group' : 'radiogroup'} style={styles.chips}>
        {options.map((option) => (
          <Chip
            key={option.value}
            active={isActive(option.value)}
            label={option.label}
            onPress={() => onPress(option.value)}
            role={multiple ? 'checkbox' : 'radio'}
          />
        ))}
      </View>
    </FilterField>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.space2 },
}));
