import type { ReactNode } from 'react';

/** A phone's screen reader turns to a new page by itself; see the browser twin. */
export function PageFocus({ children }: { children: ReactNode }) {
  return children;
}
