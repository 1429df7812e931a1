import type { ReactNode } from 'react';

/** On a phone the app fills the screen. The web implementation limits its width. */
export function AppFrame({ children }: { children: ReactNode }) {
  return children;
}
