import { AppText } from '@/ui/content/AppText';
import { Icon, type IconName } from '@/ui/content/Icon';
import { AppPressable } from '@/ui/controls/AppPressable';
import { createStyles } from '@/ui/createStyles';
import { useTheme } from '@/ui/theme';

interface OutsideLinkProps {
  label: string;
  icon?: IconName;
  onPress: () => void;
}

/** A link to a page outside the app. */
export function OutsideLink({ label, icon, onPress }: OutsideLinkProps) {
  const { colors } = useTheme();
  const styles = useStyles();
  return (
    <AppPressable onPress={() => onPress()} role="link" style={styles.link}>
      {icon ? <Icon color={colors.textLink} name={icon} size={16} /> : null}
      <AppText color="primary" style={styles.label} variant="small">
        {label}
      </AppText>
      <Icon color={colors.textLink} name="open-outline" size={16} />
    </AppPressable>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  link: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-start',
    gap: spacing.space2,
  },
  label: { flexShrink: 1, fontWeight: '600' },
}));
