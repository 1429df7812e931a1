/*
 * Renders a pressable row with a text and a chevron that tells whether some content is open. It
 * holds no state: the parent passes `expanded` and changes it in `onPress`.
 */
import { AppText } from '@/ui/content/AppText';
import { Icon } from '@/ui/content/Icon';
import { AppPressable } from '@/ui/controls/AppPressable';
import { phoneName } from '@/ui/controls/phoneName';
import { createStyles } from '@/ui/createStyles';
import { useTheme } from '@/ui/theme';

interface TextToggleProps {
  label: string;
  expanded: boolean;
  /**
   * Announced to assistive technology through `aria-busy`; it does not disable the press, so the
   * parent must handle presses while busy.
   */
  busy?: boolean;
  onPress: () => void;
}

/** Expands or collapses a longer text or list. */
export function TextToggle({ label, expanded, busy = false, onPress }: TextToggleProps) {
  const { colors } = useTheme();
  const styles = useStyles();
  return (
    <AppPressable
      {...phoneName(label)}
      aria-busy={busy}
      aria-expanded={expanded}
      onPress={onPress}
      style={styles.toggle}
    >
      <AppText color="primary" style={styles.label} variant="small">
        {label}
      </AppText>
      <Icon color={colors.textLink} name={expanded ? 'chevron-up' : 'chevron-down'} size={16} />
    </AppPressable>
  );
}

/**
 * The label may shrink so that a long text leaves room for the chevron, and `flex-start` keeps the
 * row from stretching across its parent.
 */
const useStyles = createStyles(({ spacing }) => ({
  toggle: {
    alignSelf: 'flex-start',
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.space1,
    // The touch area is higher than the visible text.
    marginVertical: -spacing.space2,
  },
  label: { flexShrink: 1, fontWeight: '700' },
}));
