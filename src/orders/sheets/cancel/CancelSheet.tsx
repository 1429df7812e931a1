/*
 * Shows the learner what cancelling an order would refund and cancels it once the terms are
 * accepted. A CancellationFlow owns the state: opening the sheet loads a preview, and the phase
 * then decides which notices, amounts, tick box and buttons appear. Confirming goes through the
 * request runner from the context, and a success tells the parent whether the order had been paid.
 * Hiding the sheet stops the flow, which ends its expiry timer and makes it ignore a late preview.
 */
import { useContext, useEffect, useMemo } from 'react';
import { View } from 'react-native';

import { NO_VALUE } from '@/domain/plainText';
import { useI18n } from '@/i18n/I18nProvider';
import { openHelp } from '@/navigation/webPages';
import { useObservableState } from '@/runtime/ObservableState';
import { ValueRow } from '@/ui/content/ValueRow';
import { AppButton } from '@/ui/controls/AppButton';
import { CheckRow } from '@/ui/controls/CheckRow';
import { Notice } from '@/ui/states/Notice';

import { OutsideLink } from '../../common/OutsideLink';
import { Panel } from '../../common/Panel';
import { SheetRequestContext } from '../../common/SheetRequestContext';
import { useOrderCopy } from '../../orderCopy';
import { lessonSlotsOf } from '../../orderFacts';
import { formatSlotRange } from '../../orderFormat';
import type { OrderDetail } from '../../orderTypes';
import { OrderSheet } from '../OrderSheet';
import { canConfirm, CancellationFlow } from './CancellationFlow';
import { RefundBreakdown, RefundPolicy } from './RefundPreview';

interface CancelSheetProps {
  order: OrderDetail;
  visible: boolean;
  onClose: () => void;
  /**
   * The value of wasPaid is false only if the accepted preview had the mode 'unpaid'.
   */
  onSuccess: (cancellation: { wasPaid: boolean }) => void;
  /** Called instead of `onClose` when the order had already been cancelled. */
  onFoundCancelled: () => void;
}

export function CancelSheet({ order, visible, ...host }: CancelSheetProps) {
  const { locale, t } = useI18n();
  const { err } = useOrderCopy();
  const runRequest = useContext(SheetRequestContext);
  // The flow must survive renders, since it holds the preview, the tick and the timer. Another
  // order gets a flow of its own.
  const flow = useMemo(() => new CancellationFlow(order.orderId), [order.orderId]);
  // Each opening starts from an empty state and a new preview, so terms accepted earlier do not
  // carry over. The cleanup also runs on unmount and when the flow is replaced.
  useEffect(() => {
    if (!visible) return undefined;
    flow.open();
    return () => flow.stop();
  }, [flow, visible]);

  const state = useObservableState(flow.state);
  const { phase, preview } = state;
  // OrderSheet ignores closing in both phases, so the learner cannot leave while the preview loads
  // or the cancellation is sent.
  const busy = phase === 'loading' || phase === 'submitting';
  // In the phase 'accepted' the order is already cancelled, so the parent gets a different call
  // and can react to that.
  const close = () => (phase === 'accepted' ? host.onFoundCancelled() : host.onClose());
  async function confirm() {
    const cancelled = await runRequest(
      () => flow.confirm(),
      () => {
        // Reads the flow directly, because the state in this closure dates from the render before
        // the request.
        const { phase: outcome, error } = flow.state.read();
        // Only a blocked cancellation gives a text here; the sheet itself shows a notice for
        // 'blocked' and 'failed' alike.
        return outcome === 'blocked' ? err(error) : undefined;
      },
    );
    // The flow resolves to the preview whose terms were accepted, so its mode is the one that
    // applied. Undefined means no confirmed cancellation, and the parent is not told of a success.
    if (cancelled) host.onSuccess({ wasPaid: cancelled.mode !== 'unpaid' });
  }

  // The confirm button tests for 'submitting' separately because canConfirm is false in that
  // phase; without the test the button would be disabled while it shows its progress. In the error
  // notice, the reason in the preview comes before the error of the flow, and the general code is
  // used if both are empty.
  return (
    <OrderSheet
      busy={busy}
      footer={
        phase === 'accepted' ? (
          <AppButton label={t('orders.cancel.done')} onPress={close} />
        ) : (
          <>
            <AppButton
              disabled={busy}
              label={t('orders.cancel.keep')}
              onPress={close}
              variant="secondary"
            />
            <AppButton
              disabled={phase !== 'submitting' && !canConfirm(state)}
              label={t('orders.cancel.confirm')}
              loading={phase === 'submitting'}
              onPress={() => void confirm()}
              variant="danger"
            />
          </>
        )
      }
      onClose={close}
      title={t('orders.cancel.title')}
      visible={visible}
    >
      <OrderSummary order={order} />
      {phase === 'loading' ? (
        <View aria-label={t('orders.cancel.loadingTitle')} aria-live="polite" role="progressbar">
          <Notice
            icon="shield-checkmark-outline"
            text={t('orders.cancel.loadingBody')}
            title={t('orders.cancel.loadingTitle')}
          />
        </View>
      ) : null}
      {state.refreshed && phase !== 'accepted' ? (
        <Notice respondsToUser text={t('orders.cancel.refreshedNotice')} tone="warning" />
      ) : null}
      {preview && phase !== 'loading' ? (
        <>
          <RefundBreakdown preview={preview} />
          <RefundPolicy preview={preview} />
        </>
      ) : null}
      {phase === 'blocked' || phase === 'failed' ? (
        <Notice
          action={{ label: t('orders.cancel.retryPreview'), onPress: () => void flow.refresh() }}
          text={err(preview?.blockedReason || state.error || 'CANCELLATION_PREVIEW_UNAVAILABLE')}
          title={t(`orders.cancel.${phase}Title`)}
          tone="danger"
        >
          <OutsideLink label={t('orders.cancel.contactSupport')} onPress={() => openHelp(locale)} />
        </Notice>
      ) : null}
      {phase === 'accepted' ? (
        <Notice
          respondsToUser
          text={t(`orders.cancel.accepted${preview?.mode === 'unpaid' ? 'Unpaid' : 'Refund'}`)}
          title={t('orders.cancel.acceptedTitle')}
          tone="success"
        />
      ) : null}
      {phase === 'ready' ? (
        <CheckRow
          checked={state.acknowledged}
          label={t('orders.cancel.acknowledge')}
          onChange={flow.acknowledge}
        />
      ) : null}
    </OrderSheet>
  );
}

/**
 * Shows which order is about to be cancelled. An empty order number falls back to the id, an empty
 * coach name to a placeholder, and a resort without a name gets no row. Slots are keyed by their
 * start, so the slots of one order need different starts. The resort's time zone is passed along
 * to format them.
 */
function OrderSummary({ order }: { order: OrderDetail }) {
  const { locale, t } = useI18n();
  const { coach, resort } = order;
  return (
    <Panel>
      <ValueRow label={t('orders.detail.orderNo')} value={order.orderNo || order.orderId} />
      <ValueRow icon="person-outline" value={coach.name || NO_VALUE} />
      {resort.name ? <ValueRow icon="location-outline" value={resort.name} /> : null}
      {lessonSlotsOf(order).map((slot) => (
        <ValueRow
          key={slot.start}
          icon="time-outline"
          value={formatSlotRange(slot, locale, resort.timezone)}
        />
      ))}
    </Panel>
  );
}
