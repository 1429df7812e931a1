import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { Icon } from '@/ui/content/Icon';
import { createStyles } from '@/ui/createStyles';
import { noticeRoom } from '@/ui/layout/noticeRoom';
import { surfaceColors, useTheme } from '@/ui/theme';

import { type NetworkNotice, watchNetwork } from './networkNotice';

export function NetworkStatusBanner() {
  const { t, ready } = useI18n();
  const { colors, spacing } = useTheme();
  const { top } = useSafeAreaInsets();
  const styles = useStyles();
  const [notice, setNotice] = useState<NetworkNotice | null>(null);
  useEffect(() => watchNetwork(setNotice), []);
  const isShown = Boolean(notice && ready);
  useEffect(() => (isShown ? () => noticeRoom.change({ bottom: 0 }) : undefined), [isShown]);

  if (!notice || !ready) return null;
  const recovered = notice === 'recovered';
  const color = recovered ? colors.success : colors.warning;
  return (
    <View
      aria-live="polite"
      onLayout={({ nativeEvent: { layout } }) =>
        noticeRoom.change({ bottom: layout.y + layout.height })
      }
      role="alert"
      style={[styles.pill, { top: top + spacing.space7 + spacing.space4, borderColor: color }]}
    >
      <Icon
        color={color}
        name={recovered ? 'checkmark-circle-outline' : 'cloud-offline-outline'}
        size={17}
      />
      <AppText numberOfLines={2} style={styles.text} variant="caption">
        {t(`networkStatus.${notice}`)}
      </AppText>
    </View>
  );
}

const useStyles = createStyles(({ radius, shadows, spacing }) => ({
  pill: {
    position: 'absolute',
    // Above the start-up screen, because it may explain why that takes so long.
    zIndex: 101,
    left: spacing.space3,
    right: spacing.space3,
    minHeight: 38,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.space2,
    paddingHorizontal: spacing.space3,
    paddingVertical: spacing.space2,
    borderWidth: StyleSheet.hairlineWidth,
    borderRadius: radius.full,
    backgroundColor: surfaceColors.card,
    pointerEvents: 'none',
    ...shadows.sm,
  },
  text: { flexShrink: 1, fontWeight: '600', textAlign: 'center' },
}));
