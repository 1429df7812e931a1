/*
 * Traditional Chinese labels of the navigation tabs, typed against the shared catalog.
 */
import type { MessageCatalog } from '../messageCatalog';

export const tabs: MessageCatalog['tabs'] = {
  workspace: '工作台',
  schedule: '行程',
  search: '搜尋',
  saved: '收藏',
  bookings: '預訂',
  orders: '訂單',
  messages: '訊息',
  profile: '我的',
};
