/**
 * English notices for being offline, for slow updates and for recovery.
 */
export const networkStatus = {
  offline: 'You are offline. Existing content stays available.',
  degraded: 'Some content is taking longer to update. You can keep using this page.',
  recovered: 'Connection restored. Content is refreshing.',
};
