import { useCallback, useState } from 'react';

import { useI18n } from '@/i18n/I18nProvider';
import { useToast } from '@/ui/overlays/ToastProvider';
import { EmptyState } from '@/ui/states/EmptyState';

import { DeclineOrderSheet } from '../sheets/DeclineOrderSheet';
import { CoachOrderCard } from './card/CoachOrderCard';
import { OrderList } from './OrderList';
import { useOrderList } from './useOrderList';

/** The orders that a coach has received from learners. */
export function CoachOrdersFeatureScreen({
  onOpenOrder,
}: {
  onOpenOrder: (orderId: string) => void;
}) {
  const { t } = useI18n();
  const toast = useToast();
  const list = useOrderList('coach', 'orders:coach');
  const [declining, setDeclining] = useState({ orderId: '', visible: false });
  const decline = useCallback((orderId: string) => setDeclining({ orderId, visible: true }), []);
  const closeSheet = () => setDeclining({ ...declining, visible: false });

  return (
    <>
      <OrderList
        empty={
          <EmptyState
            icon="receipt-outline"
            description={t('orders.coachList.emptyDescription')}
            title={t('orders.coachList.emptyTitle')}
          />
        }
        list={list}
        renderOrder={(order) => (
          <CoachOrderCard onPress={onOpenOrder} onReject={decline} order={order} />
        )}
      />
      {/* The key clears the text when another order is declined, so that a reason for one learner
          is never sent to the next. */}
      <DeclineOrderSheet
        key={declining.orderId}
        {...declining}
        onClose={closeSheet}
        onSuccess={() => {
          closeSheet();
          toast.show(t('orders.toast.orderRejected'), 'success');
        }}
      />
    </>
  );
}
