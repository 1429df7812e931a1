import { View } from 'react-native';

import { AppPressable, TOUCH_TARGET } from '@/ui/AppPressable';
import { AppText } from '@/ui/AppText';
import { createStyles } from '@/ui/createStyles';
import { surfaceColors } from '@/ui/theme';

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
          <FilterChip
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

interface FilterChipProps {
  label: string;
  active: boolean;
  onPress: () => void;
  role: 'checkbox' | 'radio';
}

export function FilterChip({ label, active, onPress, role }: FilterChipProps) {
  const styles = useStyles();
  return (
    <AppPressable
      aria-checked={active}
      hitSlop={{ top: SLOP, bottom: SLOP }}
      onPress={onPress}
      role={role}
      style={[styles.chip, active && styles.active]}
    >
      <AppText style={[styles.chipText, active && styles.activeText]} variant="small">
        {label}
      </AppText>
    </AppPressable>
  );
}

const CHIP_HEIGHT = 38;
const SLOP = (TOUCH_TARGET - CHIP_HEIGHT) / 2;

const useStyles = createStyles(({ colors, radius, spacing }) => ({
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.space2 },
  chip: {
    minWidth: CHIP_HEIGHT,
    minHeight: CHIP_HEIGHT,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: spacing.space3,
    borderWidth: 1,
    borderColor: colors.border,
    borderRadius: radius.full,
    backgroundColor: surfaceColors.card,
  },
  active: { borderColor: colors.actionPrimary, backgroundColor: colors.actionPrimary },
  chipText: { textAlign: 'center' },
  activeText: { color: colors.textOnPrimary, fontWeight: '600' },
}));
