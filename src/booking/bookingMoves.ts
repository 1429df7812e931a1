import { ensureConsultationThread, ensureOrderThread } from '@/messaging/messagesApi';
import { openTabPage } from '@/navigation/rootNavigation';

/** The result is only a hint: the screen asks the server, and starts over on each call. */
export function openPaymentReturn(orderId: string, result: 'success' | 'pending'): void {
  openTabPage({ tab: 'BookingsTab', screen: 'PaymentReturn', params: { orderId, result } });
}

export function openOrder(orderId: string): void {
  openTabPage({ tab: 'BookingsTab', screen: 'OrderDetail', params: { id: orderId } });
}

/** Returns whether the thread could be opened. */
export async function openOrderThread(orderId: string): Promise<boolean> {
  const thread = await ensureOrderThread(orderId);
  if (!thread.ok) return false;
  const params = { id: thread.data.threadId, orderId };
  openTabPage({ tab: 'MessagesTab', screen: 'ThreadDetail', params });
  return true;
}

/** Returns whether the thread could be opened. */
export async function openConsultationThread(coachId: string): Promise<boolean> {
  const thread = await ensureConsultationThread(coachId);
  if (!thread.ok) return false;
  openTabPage({ tab: 'MessagesTab', screen: 'ThreadDetail', params: { id: thread.data.threadId } });
  return true;
}
