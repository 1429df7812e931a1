/*
 * Draws an icon and a label as one pressable line, without a border or a background.
 */
import { AppText } from '@/ui/content/AppText';
import { Icon, type IconName } from '@/ui/content/Icon';
import { AppPressable, type AppPressableProps } from '@/ui/controls/AppPressable';
import { createStyles } from '@/ui/createStyles';
import { useTheme } from '@/ui/theme';

/**
 * The role and the disabled state go to AppPressable unchanged, so the caller decides how the
 * action is announced.
 */
interface TextLinkProps extends Pick<AppPressableProps, 'role' | 'disabled'> {
  icon: IconName;
  label: string;
  onPress: () => void;
}

/** A secondary action in a form. */
export function TextLink({ icon, label, onPress, ...pressable }: TextLinkProps) {
  const { colors } = useTheme();
  const styles = useStyles();
  return (
    <AppPressable {...pressable} onPress={() => onPress()} style={styles.link}>
      <Icon color={colors.textLink} name={icon} size={18} />
      <AppText color="primary" style={styles.label} variant="small">
        {label}
      </AppText>
    </AppPressable>
  );
}

/**
 * `flex-start` keeps the pressable area as wide as its content. The maximum width and the
 * shrinking label make a long text wrap instead of overflowing.
 */
const useStyles = createStyles(({ spacing }) => ({
  link: {
    alignSelf: 'flex-start',
    maxWidth: '100%',
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.space2,
  },
  label: { flexShrink: 1, fontWeight: '600' },
}));
