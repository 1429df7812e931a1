import { View } from 'react-native';

import { clamp } from '@/domain/clamp';
import { fill } from '@/i18n/fill';
import { formatMoney } from '@/i18n/formatMoney';
import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { Card } from '@/ui/content/Card';
import { ValueRow } from '@/ui/content/ValueRow';
import { AppButton } from '@/ui/controls/AppButton';
import { AppPressable } from '@/ui/controls/AppPressable';
import { createStyles } from '@/ui/createStyles';

import type { BookingPricing } from '../../bookingTypes';
import { IconTextRow } from '../../IconTextRow';
import { PointsSlider } from './PointsSlider';

interface PointsSectionProps {
  pricing: BookingPricing;
  value: number;
  onChange: (points: number) => void;
}

export function PointsSection({ pricing, value, onChange }: PointsSectionProps) {
  const { t, locale } = useI18n();
  const styles = useStyles();
  const { maxPoints: max, availablePoints: available } = pricing;
  const points = clamp(Math.floor(value), 0, max);
  const selectedText = fill(t('booking.pointsSelected'), { points });
  const discount = points * pricing.pointsPerOrderCurrencyUnit;
  const endButton = (end: number) => (
    <AppPressable hitSlop={14} onPress={() => onChange(end)}>
      <AppText color={points === end ? 'primary' : 'textSecondary'} variant="caption">
        {end}
      </AppText>
    </AppPressable>
  );
  return (
    <Card>
      <IconTextRow
        body={fill(t('booking.pointsBalanceAndLimit'), { available, max })}
        icon="sparkles"
        title={t('booking.points')}
        tone="warning"
      />
      <ValueRow
        color="success"
        label={selectedText}
        value={`-${formatMoney(discount, pricing.currency, locale)}`}
      />
      <View style={styles.row}>
        <AppButton
          label={t('booking.pointsNone')}
          onPress={() => onChange(0)}
          size="sm"
          style={styles.grow}
          variant="secondary"
        />
        <AppButton
          accessibilityHint={fill(t('booking.pointsUseOrderMax'), { points: max })}
          label={fill(t('booking.pointsUseMaxShort'), { points: max })}
          onPress={() => onChange(max)}
          size="sm"
          style={styles.grow}
          variant="secondary"
        />
      </View>
      {available > max ? (
        <AppText color="textSecondary" variant="caption">
          {fill(t('booking.pointsLimitRemaining'), { points: available - max })}
        </AppText>
      ) : null}
      <PointsSlider max={max} onChange={onChange} value={points} valueText={selectedText} />
      <View style={styles.row}>
        {endButton(0)}
        <AppText color="textSecondary" variant="caption">
          {selectedText}
        </AppText>
        {endButton(max)}
      </View>
    </Card>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  row: { flexDirection: 'row', justifyContent: 'space-between', gap: spacing.space2 },
  grow: { flex: 1 },
}));
