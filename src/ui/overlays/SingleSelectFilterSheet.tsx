import { View } from 'react-native';

import { OptionRow } from '../controls/OptionRow';
import { createStyles } from '../createStyles';
import { BottomSheet } from './BottomSheet';

interface FilterOption<Value extends string = string> {
  /** Unique within the list. */
  value: Value;
  label: string;
}

interface SingleSelectFilterSheetProps<Value extends string> {
  visible: boolean;
  title: string;
  closeLabel: string;
  options: readonly FilterOption<Value>[];
  selectedValue: Value;
  onSelect: (value: Value) => void;
  onClose: () => void;
}

/** A list of options of which one is selected. The caller closes it with `visible`. */
export function SingleSelectFilterSheet<Value extends string>({
  visible,
  title,
  closeLabel,
  options,
  selectedValue,
  onSelect,
  onClose,
}: SingleSelectFilterSheetProps<Value>) {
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
        {options.map(({ value, label }) => (
          <OptionRow
            key={value}
            active={value === selectedValue}
            label={label}
            onPress={() => {
              onSelect(value);
              onClose();
            }}
          />
        ))}
      </View>
    </BottomSheet>
  );
}

const useStyles = createStyles(({ spacing }) => ({ options: { gap: spacing.space2 } }));
