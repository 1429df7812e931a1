import type { MessageCatalog } from '../messageCatalog';

export const tabs: MessageCatalog['tabs'] = {
  workspace: 'SEED Workspace',
  schedule: 'SEED Schedule',
  search: 'SEED Search',
  saved: 'SEED Saved',
  bookings: 'SEED Bookings',
  orders: 'SEED Orders',
  messages: 'SEED Messages',
  profile: 'SEED Profile',
};
