import { useNavigation } from '@react-navigation/native';
import { useCallback } from 'react';

import type { ScreenProps } from '@/navigation/routes';

/**
 * Returns a function that opens an order, or the list without an id. It replaces the result in the
 * history, so that going back from the order leads to the list.
 */
export function useOrdersOpening() {
  const navigation = useNavigation<ScreenProps<'BookingsTab', 'PaymentReturn'>['navigation']>();
  return useCallback(
    (orderId: string | undefined) => {
      const order = orderId ? [{ name: 'OrderDetail' as const, params: { id: orderId } }] : [];
      navigation.reset({ index: order.length, routes: [{ name: 'OrdersList' }, ...order] });
    },
    [navigation],
  );
}
