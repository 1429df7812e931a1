import type { MessageThreadPage, ThreadMessage } from '../../messageTypes';
import { localMessage, type UnsentText } from '../composer/TextOutbox';
import { mergeMessagesByIdentity } from '../mergeMessages';
import { orderIdOfThread } from '../orderContexts';

/** The conversation with the user's unsent texts, oldest first; with a booking, only what is its. */
export function shownMessages(
  page: MessageThreadPage,
  unsent: readonly UnsentText[],
  userId: string,
  orderId?: string,
): ThreadMessage[] {
  const waiting = unsent.map(({ pending, status, errorCode }) => ({
    ...localMessage(pending, userId),
    contextOrderId: orderIdOfThread(page, pending.threadId),
    localStatus: status,
    errorCode,
  }));
  const all = mergeMessagesByIdentity(page.messages, waiting);
  return orderId ? all.filter(({ contextOrderId }) => contextOrderId === orderId) : all;
}
