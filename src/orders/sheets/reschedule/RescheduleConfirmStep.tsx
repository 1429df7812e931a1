import { fill } from '@/i18n/fill';
import { useI18n } from '@/i18n/I18nProvider';
import { SectionTitle } from '@/ui/content/SectionTitle';

import { Panel } from '../../common/Panel';
import { PolicyHint } from '../../common/PolicyHint';
import { SlotDiff } from '../../common/SlotDiff';
import { freeCancelDeadlineOf, isFreeCancelOver } from '../../orderFacts';
import { formatDateTimeInTz, formatMoney } from '../../orderFormat';
import type { OrderDetail } from '../../orderTypes';
import { priceChangeOf, type RescheduleState } from './RescheduleFlow';

const HINTS = {
  topup: 'orders.reschedule.topupNeeded',
  decrease: 'orders.reschedule.priceDecrease',
  unchanged: 'orders.reschedule.noDiff',
} as const;

/** The second step compares the old and new times and shows the price of the change. */
export function RescheduleConfirmStep({
  order,
  state,
}: {
  order: OrderDetail;
  state: RescheduleState;
}) {
  const { locale, t } = useI18n();
  const change = priceChangeOf(order, state.preview);
  if (change.kind === 'invalid') return null;
  // The difference is paid in the currency of the order.
  const amount = formatMoney(change.amount, change.currency, locale);
  const start = Math.min(...state.chosen.map((slot) => Date.parse(slot.start)));
  const time = formatDateTimeInTz(freeCancelDeadlineOf(order, start), locale, state.zone);
  const cancellation = isFreeCancelOver(order, start)
    ? t('orders.reschedule.freeCancelEnds')
    : fill(t('orders.detail.freeCancelUntil'), { time });
  return (
    <>
      <SectionTitle title={t('orders.reschedule.confirmTitle')} variant="h3" />
      <Panel>
        <SlotDiff
          currency={change.currency}
          newAmount={state.preview?.newPayableAmount}
          newSlots={state.chosen}
          originalAmount={order.payableAmount}
          originalSlots={order.slots}
          tz={state.zone}
        />
      </Panel>
      <PolicyHint text={fill(t(HINTS[change.kind]), { amount })} />
      <PolicyHint text={cancellation} />
      <PolicyHint text={t('orders.reschedule.onlyOnce')} />
    </>
  );
}
