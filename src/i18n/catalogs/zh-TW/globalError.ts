/*
 * Traditional Chinese error texts, with the same assurance about payments and bookings.
 */
import type { MessageCatalog } from '../messageCatalog';

export const globalError: MessageCatalog['globalError'] = {
  title: '發生錯誤',
  message: '應用程式暫時無法繼續執行。你的付款與預訂狀態沒有任何變動，準備好後請重試。',
  retry: '重試',
};
