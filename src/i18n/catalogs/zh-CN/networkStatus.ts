/*
 * Simplified Chinese notices for offline, slow and restored connections.
 */
import type { MessageCatalog } from '../messageCatalog';

export const networkStatus: MessageCatalog['networkStatus'] = {
  offline: '当前处于离线状态，已有内容仍可查看。',
  degraded: '部分内容更新较慢，你可以继续使用此页面。',
  recovered: '网络已恢复，正在刷新内容。',
};
