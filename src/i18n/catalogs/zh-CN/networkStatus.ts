import type { MessageCatalog } from '../messageCatalog';

export const networkStatus: MessageCatalog['networkStatus'] = {
  offline: 'SEED You are offline. Existing content stays available.',
  degraded: 'SEED Some content is taking longer to update. You can keep using this page.',
  recovered: 'SEED Connection restored. Content is refreshing.',
};
