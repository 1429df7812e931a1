import { formatInstant } from '@/domain/formatters';
import type { Locale } from '@/i18n/locales';

import type { MessageThreadPage, PendingMessage, ThreadMessage } from '../../messageTypes';
import { localMessage, type UnsentText } from '../composer/TextOutbox';
import { mergeMessagesByIdentity } from '../mergeMessages';
import { orderIdOfThread } from '../orderContexts';

/**
 * Returns the messages with the user's unsent texts, oldest first. With `orderId`, returns only
 * those of that booking.
 */
export function shownMessages(
  page: MessageThreadPage,
  unsent: readonly UnsentText[],
  userId: string,
  orderId?: string,
): ThreadMessage[] {
  const newest = page.messages.at(-1)?.createdAt ?? '';
  // What is still being sent comes after each text that has arrived meanwhile.
  const timeOf = ({ createdAt, status }: PendingMessage) =>
    status === 'sending' && createdAt < newest ? newest : createdAt;
  const waiting = unsent.map(({ pending, errorCode }) => ({
    ...localMessage(pending, userId),
    createdAt: timeOf(pending),
    contextOrderId: orderIdOfThread(page, pending.threadId),
    localStatus: pending.status,
    errorCode,
  }));
  const all = mergeMessagesByIdentity(page.messages, waiting);
  return orderId ? all.filter(({ contextOrderId }) => contextOrderId === orderId) : all;
}

/** Inserts each day's date before its first message, since messages show only their time. */
export function withDates(
  messages: readonly ThreadMessage[],
  locale: Locale,
  now = new Date(),
): (ThreadMessage | string)[] {
  const dateOf = ({ createdAt }: ThreadMessage) => {
    const isThisYear = new Date(createdAt).getFullYear() === now.getFullYear();
    const day = { weekday: 'short', month: 'short', day: 'numeric' } as const;
    return formatInstant(createdAt, locale, isThisYear ? day : { ...day, year: 'numeric' }) ?? '';
  };
  let date = '';
  return messages.flatMap((message) => {
    const before = date;
    date = dateOf(message) || before;
    return date === before ? [message] : [date, message];
  });
}
