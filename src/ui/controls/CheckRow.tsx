import { AppText } from '../content/AppText';
import { Icon } from '../content/Icon';
import { createStyles } from '../createStyles';
import { useTheme } from '../theme';
import { AppPressable } from './AppPressable';

interface CheckRowProps {
  label: string;
  checked: boolean;
  onChange: (checked: boolean) => void;
  disabled?: boolean | undefined;
}

/** A sentence with a checkbox, such as an agreement. */
export function CheckRow({ label, checked, onChange, disabled = false }: CheckRowProps) {
  const { colors } = useTheme();
  const styles = useStyles();
  return (
    <AppPressable
      aria-checked={checked}
      disabled={disabled}
      onPress={() => onChange(!checked)}
      role="checkbox"
      style={styles.row}
    >
      <Icon
        color={checked ? colors.actionPrimary : colors.controlBoundary}
        name={checked ? 'checkbox' : 'square-outline'}
        size={24}
      />
      <AppText style={styles.label} variant="small">
        {label}
      </AppText>
    </AppPressable>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.space3,
    paddingVertical: spacing.space1,
  },
  label: { flex: 1 },
}));
