import { formatInstant } from '@/domain/formatters';
import type { Locale } from '@/i18n/locales';

import type { MessageOrderContext, MessageThreadPage } from '../messageTypes';

export function contextOfOrder(
  page: Pick<MessageThreadPage, 'orderContexts'>,
  orderId: string | null | undefined,
) {
  return page.orderContexts.find((context) => context.orderId === orderId);
}

export function orderIdOfThread(page: MessageThreadPage, threadId: string): string | null {
  return page.orderContexts.find((context) => context.threadId === threadId)?.orderId ?? null;
}

/**
 * Returns the selected booking's thread, or else the general one, which may not be the opened one.
 */
export function sendThreadOf(page: MessageThreadPage, selectedOrderId: string | undefined): string {
  return contextOfOrder(page, selectedOrderId)?.threadId ?? page.generalThreadId ?? page.thread.id;
}

export function shortDate({ startAt }: MessageOrderContext, locale: Locale): string {
  return formatInstant(startAt, locale, { month: 'short', day: 'numeric' }) ?? '';
}

export function orderLabel(context: MessageOrderContext | undefined, locale: Locale): string {
  return context ? (context.orderNo ?? shortDate(context, locale)) : '';
}
