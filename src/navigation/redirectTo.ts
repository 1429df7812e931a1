import type { AuthRedirect, TabPage, TabTarget } from './routes';

/** What brings a guest to a page after signing in. */
export function redirectTo({ tab, screen, params }: TabPage): AuthRedirect {
  // Taken apart, the three no longer say that they belong together.
  const target = { screen: tab, params: screen && { screen, params } } as TabTarget;
  return { screen: 'Main', params: target };
}
