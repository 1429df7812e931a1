/*
 * Traditional Chinese fallback texts for empty lists, general errors and pages that fail to load.
 */
import type { MessageCatalog } from '../messageCatalog';

export const state: MessageCatalog['state'] = {
  emptyTitle: '這裡還沒有內容',
  emptyBody: '目前沒有可顯示的資料。',
  errorTitle: '發生錯誤',
  errorBody: '請稍後再試。',
  pageErrorTitle: '無法載入此頁面',
  pageErrorBody: '請檢查網路連線後重試。',
};
