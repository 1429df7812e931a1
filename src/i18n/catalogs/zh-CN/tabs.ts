/*
 * Simplified Chinese tab labels, whose keys must match the English ones.
 */
import type { MessageCatalog } from '../messageCatalog';

export const tabs: MessageCatalog['tabs'] = {
  workspace: '工作台',
  schedule: '日程',
  search: '搜索',
  saved: '收藏',
  bookings: '预约',
  orders: '订单',
  messages: '消息',
  profile: '我的',
};
