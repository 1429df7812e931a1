import { View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { createStyles } from '@/ui/createStyles';
import type { Motion } from '@/ui/motion/motion';
import { MovingView } from '@/ui/motion/MovingView';

import { startupColors } from './startupColors';

const TRACK_WIDTH = 176;
const GLOW_WIDTH = 72;
const SWEEP: Motion = {
  property: 'translateX',
  values: [-GLOW_WIDTH, TRACK_WIDTH],
  legMs: 1_700,
  pace: 'cubic-in-out',
  loops: true,
  still: 64,
};

/** Shows that the app is busy. The current step is only announced to screen readers. */
export function StartupProgress({ step }: { step: string }) {
  const { t } = useI18n();
  const styles = useStyles();
  return (
    <View style={styles.progress}>
      <View
        accessible
        aria-label={t('common.startupProgressLabel')}
        aria-valuetext={step}
        role="progressbar"
        style={styles.track}
      >
        <MovingView motion={SWEEP} style={styles.glow} />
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
