import { StyleSheet } from 'react-native';

import { AppText } from '@/ui/content/AppText';
import { AppPressable } from '@/ui/controls/AppPressable';

import { noticeColors } from './noticeColors';

interface NoticeButtonProps {
  label: string;
  onPress: () => void;
  secondary?: boolean | undefined;
  disabled?: boolean | undefined;
  busy?: boolean | undefined;
  maxFontSizeMultiplier?: number | undefined;
}

export function NoticeButton({
  label,
  onPress,
  secondary = false,
  disabled = false,
  busy = false,
  maxFontSizeMultiplier,
}: NoticeButtonProps) {
  return (
    <AppPressable
      aria-busy={busy}
      aria-label={label}
      disabled={disabled || busy}
      onPress={onPress}
      style={({ pressed }) => [
        styles.button,
        secondary ? styles.secondary : styles.primary,
        { opacity: pressed && !disabled && !busy ? 0.82 : 1 },
      ]}
    >
      <AppText
        maxFontSizeMultiplier={maxFontSizeMultiplier}
        style={[styles.label, secondary && styles.secondaryLabel]}
      >
        {label}
      </AppText>
    </AppPressable>
  );
}

const styles = StyleSheet.create({
  button: {
    minWidth: 220,
    minHeight: 52,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 20,
    paddingVertical: 12,
    borderRadius: 12,
  },
  primary: { backgroundColor: noticeColors.action },
  secondary: { borderWidth: 1, borderColor: noticeColors.action },
  label: { color: noticeColors.card, fontSize: 16, fontWeight: '700', textAlign: 'center' },
  secondaryLabel: { color: noticeColors.action },
});
