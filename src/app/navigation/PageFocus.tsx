import type { ReactNode } from 'react';

/**
 * A phone's screen reader moves to a new page by itself. The web implementation moves the focus.
 */
export function PageFocus({ children }: { children: ReactNode }) {
  return children;
}
