import type { ReactNode } from 'react';

/** On a phone the app fills the screen; see its browser twin. */
export function AppFrame({ children }: { children: ReactNode }) {
  return children;
}
