/*
 * Simplified Chinese error texts, with the same assurance about payments and bookings.
 */
import type { MessageCatalog } from '../messageCatalog';

export const globalError: MessageCatalog['globalError'] = {
  title: '出了点问题',
  message: '应用暂时无法继续运行。你的支付和预约状态没有发生变化，准备好后请重试。',
  retry: '重试',
};
