import type { AuthRedirect, TabPage, TabTarget } from './routes';

/** The redirect that opens a page after signing in. */
export function redirectTo({ tab, screen, params }: TabPage): AuthRedirect {
  // The type check cannot relate the three values to each other once they are destructured.
  const target = { screen: tab, params: screen && { screen, params } } as TabTarget;
  return { screen: 'Main', params: target };
}
