import { Platform, Switch } from 'react-native';

import { surfaceColors, useTheme } from '../theme';

interface AppSwitchProps {
  /** The label for screen readers. */
  label: string;
  hint?: string | undefined;
  value: boolean;
  onChange: (value: boolean) => void;
}

/**
 * In a browser, the default switch has a green thumb while it is on, and is smaller than on a
 * phone.
 */
const IN_BROWSER: object = { activeThumbColor: surfaceColors.card, style: { height: 24 } };

/** An on/off setting that takes effect at once. */
export function AppSwitch({ label, hint, value, onChange }: AppSwitchProps) {
  const { colors } = useTheme();
  return (
    <Switch
      {...(Platform.OS === 'web' && IN_BROWSER)}
      accessibilityHint={hint}
      // Android's switch ignores `aria-label`.
      accessibilityLabel={label}
      onValueChange={onChange}
      thumbColor={surfaceColors.card}
      trackColor={{ false: colors.border, true: colors.primary }}
      value={value}
    />
  );
}
