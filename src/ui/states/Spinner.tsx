/*
 * Shows the platform's activity indicator inside a labelled view; the indicator itself is hidden,
 * so that screen readers meet one element.
 */
import { ActivityIndicator, type StyleProp, View, type ViewStyle } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';

import { useTheme } from '../theme';

/**
 * Label and colour fall back only when missing: an empty label stays empty.
 */
interface SpinnerProps {
  /** The label for screen readers; "loading" by default. */
  label?: string | undefined;
  size?: 'small' | 'large' | undefined;
  color?: string | undefined;
  style?: StyleProp<ViewStyle>;
}

export function Spinner({ label, size = 'small', color, style }: SpinnerProps) {
  const theme = useTheme();
  const { t } = useI18n();
  return (
    <View accessible aria-label={label ?? t('common.loading')} role="progressbar" style={style}>
      <ActivityIndicator aria-hidden color={color ?? theme.colors.primary} size={size} />
    </View>
  );
}
