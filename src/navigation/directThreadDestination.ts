import type { ThreadDetailRouteParams } from './routes';

/** The parameters of the messages tab that open a thread above the list of threads. */
export function directThreadDestination(params: ThreadDetailRouteParams) {
  return { screen: 'ThreadDetail', params, initial: false } as const;
}
