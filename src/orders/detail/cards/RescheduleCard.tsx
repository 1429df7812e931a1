import { useI18n } from '@/i18n/I18nProvider';
import { textForCode } from '@/i18n/textForCode';
import { ValueRow } from '@/ui/content/ValueRow';

import { SlotDiff } from '../../common/SlotDiff';
import { TitledCard } from '../../common/TitledCard';
import { rescheduleAmountsOf } from '../../orderFacts';
import type { OrderDetail, OrderReschedule } from '../../orderTypes';

export function RescheduleCard({ order }: { order: OrderDetail }) {
  const { t } = useI18n();
  const { reschedule } = order;
  if (!reschedule?.requestedAt) return null;
  const { approvedAt, rejectedAt, rejectedReason: reason } = reschedule;
  const unapproved = rejectedAt ? 'Rejected' : 'Pending';
  return (
    <TitledCard icon="repeat-outline" title={t('orders.detail.rescheduleHistory')} tone="warning">
      <RescheduleDiff order={order} reschedule={reschedule} />
      <ValueRow
        label={t('orders.detail.rescheduleStatus')}
        value={t(`orders.detail.rescheduleStatus${approvedAt ? 'Approved' : unapproved}`)}
      />
      {reason ? (
        <ValueRow
          label={t('orders.detail.rescheduleRejectedReason')}
          value={textForCode(t, 'orders.detail.reason_', reason, reason)}
        />
      ) : null}
    </TitledCard>
  );
}

export function RescheduleDiff({
  order,
  reschedule,
}: {
  order: OrderDetail;
  reschedule: OrderReschedule;
}) {
  const { t } = useI18n();
  return (
    <SlotDiff
      {...rescheduleAmountsOf(order, reschedule)}
      amountLabel={order.viewerRole === 'coach' ? t('orders.earnings.expectedIncome') : undefined}
      currency={order.currency}
      newSlots={reschedule.newSlots}
      originalSlots={reschedule.originalSlots ?? order.slots}
      tz={order.resort.timezone}
    />
  );
}
