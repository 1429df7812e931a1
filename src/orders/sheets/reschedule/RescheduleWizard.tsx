import { useContext, useEffect, useEffectEvent, useMemo } from 'react';

import { fill } from '@/i18n/fill';
import { useI18n } from '@/i18n/I18nProvider';
import { useObservableState } from '@/runtime/ObservableState';
import { AppButton } from '@/ui/controls/AppButton';
import { createStyles } from '@/ui/createStyles';
import { Step } from '@/ui/layout/Step';
import { toneColors } from '@/ui/theme';

import { Caption } from '../../common/Caption';
import { SheetRequestContext } from '../../common/SheetRequestContext';
import { useOrderCopy } from '../../orderCopy';
import { lessonSlotsOf } from '../../orderFacts';
import { slotsByDate } from '../../orderFormat';
import type { OrderDetail } from '../../orderTypes';
import { OrderSheet, type OrderSheetProps } from '../OrderSheet';
import { RescheduleConfirmStep } from './RescheduleConfirmStep';
import { RescheduleFlow } from './RescheduleFlow';
import { areSameTimes, hoursOf, isEnough } from './rescheduleRules';
import { ScheduleStep } from './ScheduleStep';
import { StepIndicator } from './StepIndicator';

/**
 * Lets the learner request other times. Nothing is paid here: a difference is due once the coach
 * agrees.
 */
export function RescheduleWizard({
  order,
  visible,
  onClose,
  onSuccess,
}: OrderSheetProps & { order: OrderDetail }) {
  const { t } = useI18n();
  const { err } = useOrderCopy();
  const runRequest = useContext(SheetRequestContext);
  const styles = useStyles();
  const { orderId, resort } = order;
  const flow = useMemo(
    () => new RescheduleFlow(orderId, resort.timezone),
    [orderId, resort.timezone],
  );
  const open = useEffectEvent(() => flow.open(lessonSlotsOf(order)));
  useEffect(() => {
    if (visible) open();
  }, [flow, visible]);

  const state = useObservableState(flow.state);
  const { step, chosen, busy, error } = state;
  const enough = isEnough(chosen, state.orderHours);
  const isUnchanged = areSameTimes(chosen, lessonSlotsOf(order));
  const refusal = () => {
    const latest = flow.state.read();
    return latest.isRefused ? err(latest.error) : undefined;
  };
  async function submit() {
    if (await runRequest(() => flow.submit(order), refusal)) onSuccess();
  }

  const choosingFooter = (
    <>
      <Caption style={[styles.summary, { color: toneColors[enough ? 'success' : 'warning'].text }]}>
        {fill(t('orders.reschedule.selectionSummary'), {
          days: slotsByDate(chosen, state.zone).size,
          slots: chosen.length,
          hours: hoursOf(chosen),
        })}
      </Caption>
      <AppButton
        disabled={!enough || isUnchanged}
        label={t('orders.reschedule.next')}
        loading={busy}
        onPress={() => void runRequest(() => flow.goConfirm(order), refusal)}
      />
    </>
  );
  const confirmingFooter = (
    <>
      <AppButton
        disabled={busy}
        label={t('orders.reschedule.back')}
        onPress={flow.back}
        variant="secondary"
      />
      <AppButton
        key="submit"
        label={t('orders.reschedule.submit')}
        loading={busy}
        onPress={() => void submit()}
      />
    </>
  );

  return (
    <OrderSheet
      busy={busy}
      errorText={error && err(error)}
      footer={step === 1 ? choosingFooter : confirmingFooter}
      footerDirection={step === 1 ? 'column' : 'responsive'}
      onClose={onClose}
      title={t('orders.reschedule.title')}
      visible={visible}
    >
      <StepIndicator
        labels={[t('orders.reschedule.scheduleStep'), t('orders.reschedule.confirmStep')]}
        step={step}
      />
      <Step name={step} style={styles.step}>
        {step === 1 ? (
          <ScheduleStep flow={flow} order={order} state={state} />
        ) : (
          <RescheduleConfirmStep order={order} state={state} />
        )}
      </Step>
    </OrderSheet>
  );
}

const useStyles = createStyles(({ spacing }) => ({
  step: { gap: spacing.space3 },
  summary: { fontWeight: '600', textAlign: 'center' },
}));
