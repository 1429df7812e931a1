import { memo } from 'react';
import { View } from 'react-native';

import { fill } from '@/i18n/fill';
import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { StepDot } from '@/ui/content/StepDot';
import { createStyles } from '@/ui/createStyles';
import { surfaceColors } from '@/ui/theme';

import { BOOKING_STEPS } from '../model/wizardState';

export const Stepper = memo(function Stepper({ current }: { current: number }) {
  const { t } = useI18n();
  const styles = useStyles();
  const labels = BOOKING_STEPS.map((name) => t(`booking.steps.${name}`));
  const total = labels.length;
  const progress = fill(t('booking.stepProgress'), { current: current + 1, total });
  return (
    <View
      accessible
      aria-label={progress}
      aria-valuemax={total}
      aria-valuemin={1}
      aria-valuenow={current + 1}
      aria-valuetext={labels[current]}
      role="progressbar"
      style={styles.stepper}
    >
      <View style={styles.head}>
        <AppText variant="h3">{labels[current]}</AppText>
        <AppText color="textSecondary" variant="caption">
          {progress}
        </AppText>
      </View>
      <View style={styles.steps}>
        {labels.map((label, index) => (
          <View key={label} style={styles.step}>
            <StepDot current={current} index={index} />
            <AppText
              color={index === current ? 'primary' : 'textSecondary'}
              maxFontSizeMultiplier={1.3}
              numberOfLines={1}
              style={index === current && styles.currentLabel}
              variant="caption"
            >
              {label}
            </AppText>
          </View>
        ))}
      </View>
      <View style={styles.track}>
        <View style={[styles.filled, { width: `${((current + 1) / total) * 100}%` }]} />
      </View>
    </View>
  );
});

const useStyles = createStyles(({ colors, radius, spacing }) => ({
  stepper: { gap: spacing.space1, paddingTop: spacing.space2, backgroundColor: surfaceColors.card },
  head: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: spacing.space4,
  },
  steps: { flexDirection: 'row', marginBottom: spacing.space1 },
  step: { flex: 1, alignItems: 'center', gap: 2 },
  currentLabel: { fontWeight: '700' },
  track: { height: 3, backgroundColor: colors.border },
  filled: { height: 3, borderRadius: radius.full, backgroundColor: colors.actionPrimary },
}));
