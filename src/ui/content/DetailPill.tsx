import { View, type ViewProps } from 'react-native';

import { createStyles } from '../createStyles';
import { surfaceColors, useTheme, veilColors } from '../theme';
import { AppText } from './AppText';
import { Icon, type IconName } from './Icon';

interface DetailPillProps extends Omit<ViewProps, 'children'> {
  icon: IconName;
  label: string;
  /** `strong` is for the most important details. */
  tone?: 'strong' | 'plain' | 'onDark' | undefined;
}

/** One detail of a coach or of a search, on a single line. */
export function DetailPill({ icon, label, tone = 'plain', style, ...view }: DetailPillProps) {
  const { colors } = useTheme();
  const styles = useStyles();
  const iconColor = {
    strong: colors.textLink,
    plain: colors.textSecondary,
    onDark: colors.textOnPrimary,
  };
  return (
    <View {...view} style={[styles.pill, styles[tone], style]}>
      <Icon color={iconColor[tone]} name={icon} size={14} />
      <AppText numberOfLines={1} style={[styles.label, styles[`${tone}Label`]]} variant="caption">
        {label}
      </AppText>
    </View>
  );
}

const useStyles = createStyles(({ colors, radius, spacing }) => ({
  pill: {
    flexShrink: 1,
    maxWidth: '100%',
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.space1,
    paddingHorizontal: spacing.space2,
    paddingVertical: spacing.space1,
    borderRadius: radius.full,
  },
  plain: { backgroundColor: colors.pageBackground },
  strong: { backgroundColor: surfaceColors.selected },
  onDark: { backgroundColor: veilColors.onDark },
  label: { flexShrink: 1 },
  plainLabel: { color: colors.textPrimary },
  strongLabel: { color: colors.textLink, fontWeight: '600' },
  onDarkLabel: { color: colors.textOnPrimary },
}));
