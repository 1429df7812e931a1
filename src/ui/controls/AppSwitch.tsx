import { Platform, Switch } from 'react-native';

import { surfaceColors, useTheme } from '../theme';

interface AppSwitchProps {
  /** What a screen reader says of it. */
  label: string;
  hint?: string | undefined;
  value: boolean;
  onChange: (value: boolean) => void;
}

/** A browser's has a green thumb while it is on, and is smaller than the phone's. */
const IN_BROWSER: object = { activeThumbColor: surfaceColors.card, style: { height: 24 } };

/** A choice of on and off that takes effect at once. */
export function AppSwitch({ label, hint, value, onChange }: AppSwitchProps) {
  const { colors } = useTheme();
  return (
    <Switch
      {...(Platform.OS === 'web' && IN_BROWSER)}
      accessibilityHint={hint}
      aria-label={label}
      onValueChange={onChange}
      thumbColor={surfaceColors.card}
      trackColor={{ false: colors.border, true: colors.primary }}
      value={value}
    />
  );
}
