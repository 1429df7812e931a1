import { ensureOrderThread } from '@/messaging/messagesApi';
import { redirectTo } from '@/navigation/redirectTo';
import { openTabPage } from '@/navigation/rootNavigation';
import type { ScreenProps } from '@/navigation/routes';
import { OrderDetailFeatureScreen } from '@/orders/detail/OrderDetailFeatureScreen';
import { AuthGate } from '@/session/AuthGate';

import { findCoach, openCoach } from './searchMoves';

/** Opens the order's thread, or the list of threads if it could not be loaded. */
async function openMessages(orderId: string, isFocused: () => boolean): Promise<void> {
  const thread = await ensureOrderThread(orderId);
  // A slow response must not interrupt a user who has moved to another page.
  if (!isFocused()) return;
  openTabPage(
    thread.ok
      ? {
          tab: 'MessagesTab',
          screen: 'ThreadDetail',
          params: { id: thread.data.threadId, orderId },
        }
      : { tab: 'MessagesTab', screen: 'ThreadList' },
  );
}

export function OrderDetailScreen({
  navigation,
  route,
}: ScreenProps<'BookingsTab', 'OrderDetail'>) {
  const { params } = route;
  const { id } = params;
  return (
    <AuthGate redirect={redirectTo({ tab: 'BookingsTab', screen: 'OrderDetail', params })}>
      <OrderDetailFeatureScreen
        key={id}
        findCoach={findCoach}
        openCoach={openCoach}
        openMessages={() => void openMessages(id, () => navigation.isFocused())}
        openPaymentReturn={() =>
          navigation.navigate('PaymentReturn', { orderId: id, result: 'success' })
        }
        openReview={() => navigation.navigate('Review', { id })}
        orderId={id}
      />
    </AuthGate>
  );
}
