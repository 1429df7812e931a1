import { Platform, Text, type TextProps } from 'react-native';

import { createStyles } from '../createStyles';
import { type Theme, toneColors } from '../theme';

export type AppTextVariant = keyof Theme['typography'];
export type AppTextColor =
  'textPrimary' | 'textSecondary' | 'primary' | 'danger' | 'success' | 'warning' | 'info';

export interface AppTextProps extends TextProps {
  variant?: AppTextVariant | undefined;
  color?: AppTextColor | undefined;
}

export function AppText({ variant = 'body', color = 'textPrimary', style, ...text }: AppTextProps) {
  const styles = useStyles();
  // React Native ignores `aria-live` on texts, so a phone needs the older property.
  const live = Platform.OS === 'web' ? undefined : text['aria-live'];
  const region = live && live !== 'off' && { accessibilityLiveRegion: live };
  return <Text {...text} {...region} style={[styles[variant], styles[color], style]} />;
}

const useStyles = createStyles(({ colors, typography }) => ({
  ...typography,
  textPrimary: { color: colors.textPrimary },
  textSecondary: { color: colors.textSecondary },
  // The brand blue and the orange of marks have too little contrast for text.
  primary: { color: colors.textLink },
  danger: { color: colors.danger },
  success: { color: colors.success },
  warning: { color: toneColors.warning.text },
  info: { color: colors.textLink },
}));
