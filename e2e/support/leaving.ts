import type { Page } from '@playwright/test';

/** Makes the page believe that it was hidden, as by another tab or app, or that it is visible again. */
export function setHidden(page: Page, hidden: boolean): Promise<void> {
  return page.evaluate(
    (value) => {
      Object.defineProperty(document, 'visibilityState', { value, configurable: true });
      document.dispatchEvent(new Event('visibilitychange'));
    },
    hidden ? 'hidden' : 'visible',
  );
}
