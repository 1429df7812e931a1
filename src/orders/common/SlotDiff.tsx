import { View } from 'react-native';

import { useCurrency } from '@/i18n/CurrencyProvider';
import { useI18n } from '@/i18n/I18nProvider';
import { AppText } from '@/ui/content/AppText';
import { createStyles } from '@/ui/createStyles';

import { formatDateInTz, formatSlotTimes, slotsByDate } from '../orderFormat';
import type { OrderSlot } from '../orderTypes';
import { Caption } from './Caption';

interface SlotDiffProps {
  originalSlots: readonly OrderSlot[];
  newSlots: readonly OrderSlot[];
  originalAmount: number | undefined;
  newAmount: number | undefined;
  currency: string;
  tz: string;
  amountLabel?: string | undefined;
}

/** Compares the old and new times of a lesson, and the old and new amounts. */
export function SlotDiff(change: SlotDiffProps) {
  const { originalSlots, newSlots, originalAmount, newAmount, currency, tz, amountLabel } = change;
  const { t } = useI18n();
  const { formatCurrency } = useCurrency();
  const styles = useStyles();
  const hasAmounts = originalAmount !== undefined && newAmount !== undefined;
  if (!hasAmounts && originalSlots.length + newSlots.length === 0) return null;
  const difference = hasAmounts ? newAmount - originalAmount : 0;
  return (
    <View style={styles.diff}>
      <View style={styles.sides}>
        <Side slots={originalSlots} title={t('orders.detail.rescheduleOriginal')} tz={tz} />
        <Side isNew slots={newSlots} title={t('orders.detail.rescheduleNew')} tz={tz} />
      </View>
      {hasAmounts ? (
        <View style={styles.amounts}>
          <AppText color="textSecondary" style={styles.label} variant="small">
            {amountLabel ?? t('orders.detail.payable')}
          </AppText>
          <View style={styles.figures}>
            <Caption style={styles.struck}>{formatCurrency(originalAmount, currency)}</Caption>
            <AppText variant="h3">{formatCurrency(newAmount, currency)}</AppText>
            {difference === 0 ? null : (
              <Caption color={difference > 0 ? 'danger' : 'success'} style={styles.bold}>
                {(difference > 0 ? '+' : '−') + formatCurrency(Math.abs(difference), currency)}
              </Caption>
            )}
          </View>
        </View>
      ) : null}
    </View>
  );
}

interface SideProps {
  title: string;
  slots: readonly OrderSlot[];
  tz: string;
  isNew?: boolean;
}

function Side({ title, slots, tz, isNew = false }: SideProps) {
  const { locale } = useI18n();
  const styles = useStyles();
  if (slots.length === 0) return null;
  return (
    <View style={styles.side}>
      <Caption color="textPrimary" style={styles.bold}>
        {title}
      </Caption>
      {[...slotsByDate(slots, tz)].map(([dateKey, ofDate]) => (
        <View key={dateKey}>
          <Caption>{formatDateInTz(ofDate[0]?.start, locale, tz)}</Caption>
          {ofDate.map((slot) => (
            <AppText
              key={slot.start}
              color={isNew ? 'primary' : 'textSecondary'}
              style={isNew ? styles.bold : styles.struck}
              variant="small"
            >
              {formatSlotTimes(slot, locale, tz)}
            </AppText>
          ))}
        </View>
      ))}
    </View>
  );
}

const useStyles = createStyles(({ colors, spacing }) => ({
  diff: { gap: spacing.space3 },
  sides: { gap: spacing.space3 },
  side: { gap: spacing.space1 },
  amounts: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.space3,
    paddingTop: spacing.space3,
    borderTopWidth: 1,
    borderTopColor: colors.border,
  },
  label: { flex: 1 },
  figures: { alignItems: 'flex-end' },
  struck: { textDecorationLine: 'line-through' },
  bold: { fontWeight: '700' },
}));
