/**
 * English tab labels; `tabs.orders` is a text, whereas `orders` is a section.
 */
export const tabs = {
  workspace: 'Workspace',
  schedule: 'Schedule',
  search: 'Search',
  saved: 'Saved',
  bookings: 'Bookings',
  orders: 'Orders',
  messages: 'Messages',
  profile: 'Profile',
};
