import { Icon } from '../content/Icon';
import { useTheme } from '../theme';

const MARKS = {
  radio: { checked: 'checkmark-circle', unchecked: 'ellipse-outline' },
  checkbox: { checked: 'checkbox', unchecked: 'square-outline' },
} as const;

interface ChoiceMarkProps {
  checked: boolean;
  /** The shape of a radio button or of a checkbox. */
  shape?: keyof typeof MARKS;
}

/** Shows at the end of an option whether it is chosen. */
export function ChoiceMark({ checked, shape = 'radio' }: ChoiceMarkProps) {
  const { colors } = useTheme();
  return (
    <Icon
      color={checked ? colors.primary : colors.controlBoundary}
      name={MARKS[shape][checked ? 'checked' : 'unchecked']}
      size={22}
    />
  );
}
