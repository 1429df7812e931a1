import type { MessageCatalog } from '../messageCatalog';

export const state: MessageCatalog['state'] = {
  emptyTitle: 'SEED Nothing here yet',
  emptyBody: 'SEED There is no data to show right now.',
  errorTitle: 'SEED Something went wrong',
  errorBody: 'SEED Please try again in a moment.',
};
