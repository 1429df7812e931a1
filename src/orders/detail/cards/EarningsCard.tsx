import { useState } from 'react';
import { View } from 'react-native';

import { formatNumber } from '@/domain/formatters';
import { fill } from '@/i18n/fill';
import { useI18n } from '@/i18n/I18nProvider';
import { ValueRow } from '@/ui/content/ValueRow';
import { createStyles } from '@/ui/createStyles';

import { Caption } from '../../common/Caption';
import { Disclosure } from '../../common/Disclosure';
import { PolicyHint } from '../../common/PolicyHint';
import { TitledCard } from '../../common/TitledCard';
import { earningsOf } from '../../orderFacts';
import { formatDateInTz } from '../../orderFormat';
import type { OrderDetail } from '../../orderTypes';
import { useOrderMoney } from '../useOrderMoney';
import { Deductions } from './PriceCard';

/** Shows the coach's earnings and, when expanded, what the learner paid. */
export function EarningsCard({ order }: { order: OrderDetail }) {
  const { locale, t } = useI18n();
  const styles = useStyles();
  const money = useOrderMoney(order);
  const [showsPayment, setShowsPayment] = useState(false);
  const earnings = earningsOf(order);
  const { settlementStatus: status, settledAt } = earnings;
  const rate = formatNumber(earnings.commissionRate, locale, { maximumFractionDigits: 2 });
  return (
    <TitledCard icon="wallet-outline" title={t('orders.earnings.title')} tone="success">
      <ValueRow label={t('orders.earnings.grossAmount')} value={money(earnings.grossAmount)} />
      <ValueRow
        label={fill(t('orders.earnings.platformFee'), { rate })}
        value={`- ${money(earnings.commissionAmount)}`}
      />
      <ValueRow
        color={status === 'not_applicable' ? 'textSecondary' : 'primary'}
        label={t(`orders.earnings.status.${status}`)}
        strong
        value={money(earnings.displayAmount)}
      />
      {settledAt ? (
        <ValueRow
          label={t('orders.earnings.walletUpdatedAt')}
          value={formatDateInTz(settledAt, locale, order.resort.timezone)}
        />
      ) : null}
      <PolicyHint text={t(`orders.earnings.hint.${status}`)} />
      {order.pointsDeductionAmount > 0 ? (
        <PolicyHint text={t('orders.earnings.pointsDoNotReduce')} />
      ) : null}
      <Caption>{t('orders.earnings.externalFeesHint')}</Caption>
      <View style={styles.payment}>
        <Disclosure
          expanded={showsPayment}
          label={t('orders.earnings.studentPayment')}
          onToggle={() => setShowsPayment(!showsPayment)}
        />
        {showsPayment ? (
          <>
            <ValueRow label={t('orders.earnings.orderTotal')} value={money(order.subtotalAmount)} />
            <Deductions forCoach order={order} />
            <ValueRow label={t('orders.earnings.studentPaid')} value={money(order.payableAmount)} />
          </>
        ) : null}
      </View>
    </TitledCard>
  );
}

const useStyles = createStyles(({ colors, spacing }) => ({
  payment: { gap: spacing.space2, borderTopWidth: 1, borderTopColor: colors.border },
}));
