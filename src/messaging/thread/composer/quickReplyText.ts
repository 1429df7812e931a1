import { formatInstant, TIME } from '@/domain/formatters';
import { fill } from '@/i18n/fill';

import type { MessageThreadPage } from '../../messageTypes';
import { contextOfOrder } from '../orderContexts';

/**
 * Fills in a template for the selected booking, or else the one that the conversation was opened
 * for. The lesson's date and time are in the resort's time zone.
 */
export function quickReplyText(body: string, page: MessageThreadPage, selectedOrderId?: string) {
  const context = contextOfOrder(page, selectedOrderId) ?? page.orderContext;
  const timeZone = context?.resort.timezone ?? undefined;
  const start = (options: Intl.DateTimeFormatOptions) =>
    formatInstant(context?.startAt, undefined, { ...options, timeZone }) ?? '';
  return fill(body, {
    student_name: page.thread.counterpart.displayName,
    resort_name: context?.resort.name_en ?? '',
    lesson_date: start({}),
    lesson_time: start(TIME),
    order_no: context?.orderNo ?? '',
  });
}
