import { View } from 'react-native';

import { Chip } from '@/ui/controls/Chip';
import { createStyles } from '@/ui/createStyles';

import { FilterField } from './FilterField';

interface FilterChipsProps<Value> {
  label: string;
  options: readonly { value: Value; label: string }[];
  isActive: (value: Value) => boolean;
  onPress: (value: Value) => void;
  /** Whether several of them can hold at once. */
  multiple?: boolean | undefined;
  minor?: boolean | undefined;
}

/** A field that is filled in by pressing one of its chips, or several. */
export function FilterChips<Value extends string | number>({
  label,
  options,
  isActive,
  onPress,
  multiple = false,
  minor,
}: FilterChipsProps<Value>) {
  const styles = useStyles();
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
