import { formatInstant, TIME } from '@/domain/formatters';
import { fill } from '@/i18n/fill';

import type { MessageThreadPage } from '../../messageTypes';
import { contextOfOrder } from '../orderContexts';

/**
 * A template's body, with the lesson's date and time as the resort's clocks show them, for this
 * conversation and its selected booking, or the one it was opened for.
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
