/*
 * Traditional Chinese texts for a lost, slow or restored connection.
 */
import type { MessageCatalog } from '../messageCatalog';

export const networkStatus: MessageCatalog['networkStatus'] = {
  offline: '目前處於離線狀態，現有內容仍可查看。',
  degraded: '部分內容更新較慢，你可以繼續使用此頁面。',
  recovered: '網路已恢復連線，正在更新內容。',
};
