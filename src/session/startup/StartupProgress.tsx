import { Animated, Easing, View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/AppText';
import { createStyles } from '@/ui/createStyles';
import { NATIVE_DRIVER } from '@/ui/nativeDriver';

import { startupColors } from './startupColors';
import { useLoopedValue } from './useLoopedValue';

const TRACK_WIDTH = 176;
const GLOW_WIDTH = 72;
const RESTING_GLOW = 0.55;

const sweep = (value: Animated.Value) =>
  Animated.timing(value, {
    toValue: 1,
    duration: 1_700,
    easing: Easing.inOut(Easing.cubic),
    useNativeDriver: NATIVE_DRIVER,
  });

/** Shows that the app is at work; the step it is at is only spoken. */
export function StartupProgress({ step }: { step: string }) {
  const { t } = useI18n();
  const styles = useStyles();
  const progress = useLoopedValue(sweep, RESTING_GLOW);
  const translateX = progress.interpolate({
    inputRange: [0, 1],
    outputRange: [-GLOW_WIDTH, TRACK_WIDTH],
  });
  return (
    <View style={styles.progress}>
      <View
        accessible
        aria-label={t('common.startupProgressLabel')}
        aria-valuetext={step}
        role="progressbar"
        style={styles.track}
      >
        <Animated.View style={[styles.glow, { transform: [{ translateX }] }]} />
      </View>
      <AppText aria-live="polite" style={styles.label} variant="small">
        {t('common.startupProgress')}
      </AppText>
    </View>
  );
}

const useStyles = createStyles(({ colors, radius, spacing }) => ({
  progress: { alignItems: 'center', gap: spacing.space3 },
  track: {
    width: TRACK_WIDTH,
    maxWidth: '100%',
    height: 6,
    borderRadius: radius.full,
    overflow: 'hidden',
    backgroundColor: startupColors.farPeak,
  },
  glow: {
    width: GLOW_WIDTH,
    height: '100%',
    borderRadius: radius.full,
    backgroundColor: colors.actionPrimary,
  },
  label: { color: colors.primaryDark, textAlign: 'center' },
}));
