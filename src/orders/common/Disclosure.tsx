import { AppText } from '@/ui/content/AppText';
import { Icon, type IconName } from '@/ui/content/Icon';
import { IconDisc } from '@/ui/content/IconDisc';
import { AppPressable } from '@/ui/controls/AppPressable';
import { createStyles } from '@/ui/createStyles';
import { useTheme } from '@/ui/theme';

interface DisclosureProps {
  label: string;
  /** With an icon, the row is styled as the title of a card. */
  icon?: IconName;
  expanded: boolean;
  onToggle: () => void;
  disabled?: boolean;
}

/** A row that expands and collapses the content below it. */
export function Disclosure({ label, icon, expanded, onToggle, disabled = false }: DisclosureProps) {
  const { colors } = useTheme();
  const styles = useStyles();
  return (
    <AppPressable
      aria-expanded={expanded}
      disabled={disabled}
      onPress={onToggle}
      style={styles.row}
    >
      {icon ? <IconDisc icon={icon} size={30} /> : null}
      <AppText
        color={icon ? 'textPrimary' : 'primary'}
        style={styles.label}
        variant={icon ? 'h3' : 'small'}
      >
        {label}
      </AppText>
      <Icon color={colors.textLink} name={expanded ? 'chevron-up' : 'chevron-down'} size={18} />
    </AppPressable>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.space2 },
  label: { flex: 1, fontWeight: '600' },
}));
