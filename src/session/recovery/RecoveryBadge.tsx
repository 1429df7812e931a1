/*
 * Draws an icon on a round badge, where one colour name selects both the background and the icon's
 * colour.
 */
import { View } from 'react-native';

import { Icon, type IconName } from '@/ui/content/Icon';
import { createStyles } from '@/ui/createStyles';
import { surfaceColors, toastColors, useTheme } from '@/ui/theme';

/**
 * A new key must also exist in the theme's `colors`, because RecoveryBadge looks up the icon's
 * colour under the same name.
 */
const BACKGROUNDS = {
  primary: surfaceColors.selected,
  success: toastColors.success,
  danger: toastColors.error,
} as const;

interface RecoveryBadgeProps {
  icon: IconName;
  color: keyof typeof BACKGROUNDS;
}

export function RecoveryBadge({ icon, color }: RecoveryBadgeProps) {
  const { colors } = useTheme();
  const styles = useStyles();
  return (
    <View style={[styles.badge, { backgroundColor: BACKGROUNDS[color] }]}>
      <Icon color={colors[color]} name={icon} size={32} />
    </View>
  );
}

const useStyles = createStyles(({ radius }) => ({
  badge: {
    width: 72,
    height: 72,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.full,
  },
}));
