import type { ThreadDetailRouteParams } from './routes';

/** What the messages tab is given to open a thread above the list of threads. */
export function directThreadDestination(params: ThreadDetailRouteParams) {
  return { screen: 'ThreadDetail', params, initial: false } as const;
}
