/*
 * Simplified Chinese fallback texts for empty views, errors and failed pages.
 */
import type { MessageCatalog } from '../messageCatalog';

export const state: MessageCatalog['state'] = {
  emptyTitle: '这里还没有内容',
  emptyBody: '目前没有可显示的数据。',
  errorTitle: '出了点问题',
  errorBody: '请稍后重试。',
  pageErrorTitle: '无法加载此页面',
  pageErrorBody: '请检查网络连接后重试。',
};
