import { View } from 'react-native';

import { useI18n } from '@/i18n/I18nProvider';
import { textForCode } from '@/i18n/textForCode';
import { useSupportMail } from '@/navigation/useSupportMail';
import { openHelp } from '@/navigation/webPages';
import { AppText } from '@/ui/content/AppText';
import { ValueRow } from '@/ui/content/ValueRow';
import { AppButton } from '@/ui/controls/AppButton';
import { createStyles } from '@/ui/createStyles';

import { PolicyHint } from '../../common/PolicyHint';
import { TitledCard } from '../../common/TitledCard';
import { formatDateInTz } from '../../orderFormat';
import type { OrderDetail } from '../../orderTypes';
import { useOrderMoney } from '../useOrderMoney';

export function RefundCard({ order }: { order: OrderDetail }) {
  const { locale, t } = useI18n();
  const styles = useStyles();
  const money = useOrderMoney(order);
  const writeToSupport = useSupportMail();
  if (!order.refund) return null;
  const { status, amount, reason, providerRefundId, updatedAt, pointsUsed } = order.refund;
  const rows = [
    ['refundStatusLabel', textForCode(t, 'orders.detail.refundStatus_', status, status)],
    ['refundAmountLabel', amount > 0 ? money(amount) : ''],
    ['refundReasonLabel', reason],
    ['refundStripeId', providerRefundId],
    ['refundUpdatedAt', updatedAt && formatDateInTz(updatedAt, locale, order.resort.timezone)],
  ] as const;
  const hint = order.orderStatus === 'refunded' ? 'refundedHint' : 'refundProcessingHint';
  return (
    <TitledCard icon="card-outline" title={t('orders.detail.refundProgress')} tone="warning">
      {order.viewerRole === 'coach' ? null : (
        <AppText color="textSecondary" variant="small">
          {t(`orders.detail.${hint}`)}
        </AppText>
      )}
      {rows.map(([label, value]) =>
        value ? <ValueRow key={label} label={t(`orders.detail.${label}`)} value={value} /> : null,
      )}
      {pointsUsed > 0 ? <PolicyHint text={t('orders.detail.refundPointsHint')} /> : null}
      <View style={styles.buttons}>
        <AppButton
          label={t('orders.detail.helpLink')}
          onPress={() => openHelp(locale)}
          size="sm"
          style={styles.button}
          variant="secondary"
        />
        <AppButton
          label={t('orders.detail.contactSupport')}
          onPress={writeToSupport}
          size="sm"
          style={styles.button}
          variant="secondary"
        />
      </View>
    </TitledCard>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.space2 },
  button: { flexGrow: 1 },
}));
