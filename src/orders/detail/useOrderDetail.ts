import { useFocusEffect, useNavigation } from '@react-navigation/native';
import { useCallback, useEffect } from 'react';

import { useI18n } from '@/i18n/I18nProvider';
import { useRecord } from '@/navigation/useRecord';
import { markOrderNotificationsRead } from '@/notifications/orderNotifications';
import { useToast } from '@/ui/overlays/ToastProvider';

import { useOrderCopy } from '../orderCopy';
import { fetchOrderDetail, fetchOrderStatus } from '../ordersApi';
import { repeatedChecks } from './repeatedChecks';

const LATE_PAYMENT_CHECK_MS = 30_000;

/** Loads an order and keeps it up to date while its page is open. */
export function useOrderDetail(orderId: string) {
  const { locale } = useI18n();
  const { err } = useOrderCopy();
  const { show } = useToast();
  const navigation = useNavigation();
  const load = useCallback(() => fetchOrderDetail(orderId, locale), [orderId, locale]);
  const {
    data: order,
    error,
    refresh,
    retry,
  } = useRecord(`order:${orderId}`, load, {
    changedWith: 'orders',
  });

  const staleError = order && error;
  useEffect(() => {
    if (staleError && navigation.isFocused()) show(err(staleError), 'error');
  }, [staleError, navigation, err, show]);

  const status = order?.orderStatus;
  useFocusEffect(
    useCallback(() => {
      if (status) void markOrderNotificationsRead(orderId);
    }, [orderId, status]),
  );

  const isRefunding = status === 'refund_processing';
  // The payment may have been made on another phone, or just before the app was closed.
  const isUnpaid = status === 'pending_payment' || status === 'pending_topup';
  const isPaying = order?.paymentConfirming === true;
  useFocusEffect(
    useCallback(() => {
      if (isPaying) return repeatedChecks(refresh, LATE_PAYMENT_CHECK_MS);
      if (!isRefunding && !isUnpaid) return undefined;
      const check = async () => {
        const latest = await fetchOrderStatus(orderId);
        if (latest.ok && latest.data.orderStatus !== status) await refresh();
      };
      return repeatedChecks(check, isUnpaid ? LATE_PAYMENT_CHECK_MS : undefined);
    }, [isPaying, isRefunding, isUnpaid, orderId, refresh, status]),
  );

  return { order, errorText: error && err(error), retry };
}
