import { View } from 'react-native';

import { MINUTE_MS } from '@/domain/durations';
import { useI18n } from '@/i18n/I18nProvider';
import { useSecondClock } from '@/runtime/useSecondClock';
import { AppText } from '@/ui/content/AppText';
import { Icon } from '@/ui/content/Icon';
import { AppButton } from '@/ui/controls/AppButton';
import { createStyles } from '@/ui/createStyles';
import { surfaceColors, toneColors } from '@/ui/theme';

import { countdownText } from './countdownText';

export interface CountdownProps {
  /** The deadline as a Unix timestamp in milliseconds. */
  target: number;
  label: string;
  expiredText: string;
  dayUnit?: string;
}

const URGENT_MS = 5 * MINUTE_MS;

/**
 * Counts down to a deadline and then offers to refresh, because only the server knows what happened
 * to the order at that time.
 */
export function Countdown({
  target,
  label,
  expiredText,
  dayUnit,
  onRefresh,
}: CountdownProps & { onRefresh: () => void }) {
  const { t } = useI18n();
  const styles = useStyles();
  const remaining = target - useSecondClock(target);
  const { border, text: color } = toneColors[remaining < URGENT_MS ? 'danger' : 'warning'];
  return (
    <>
      <View accessible role="timer" style={[styles.box, { borderColor: border }]}>
        <View style={styles.what}>
          <Icon color={color} name="time-outline" size={16} />
          <AppText style={[styles.label, { color }]} variant="caption">
            {label}
          </AppText>
        </View>
        <AppText style={[styles.time, { color }]} variant="h3">
          {remaining > 0 ? countdownText(remaining, dayUnit) : expiredText}
        </AppText>
      </View>
      {remaining > 0 ? null : (
        <AppButton
          label={t('orders.action.refreshStatus')}
          onPress={() => onRefresh()}
          size="sm"
          variant="secondary"
        />
      )}
    </>
  );
}

const useStyles = createStyles(({ radius, spacing }) => ({
  box: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    columnGap: spacing.space2,
    paddingHorizontal: spacing.space3,
    paddingVertical: spacing.space2,
    borderWidth: 1,
    borderRadius: radius.lg,
    backgroundColor: surfaceColors.card,
  },
  what: { flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: spacing.space2 },
  label: { flexShrink: 1 },
  time: { flexShrink: 1, marginLeft: 'auto', fontVariant: ['tabular-nums'] },
}));
