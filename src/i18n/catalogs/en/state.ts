/**
 * English fallback texts for empty and failed views; a page that fails to load has its own pair.
 */
export const state = {
  emptyTitle: 'Nothing here yet',
  emptyBody: 'There is no data to show right now.',
  errorTitle: 'Something went wrong',
  errorBody: 'Please try again in a moment.',
  pageErrorTitle: 'This page could not be loaded',
  pageErrorBody: 'Check your connection and try again.',
};
