import type { Page } from '@playwright/test';

/** Puts another app, or another tab, in front of the page, or takes it away again. */
export function setHidden(page: Page, hidden: boolean): Promise<void> {
  return page.evaluate(
    (value) => {
      Object.defineProperty(document, 'visibilityState', { value, configurable: true });
      document.dispatchEvent(new Event('visibilitychange'));
    },
    hidden ? 'hidden' : 'visible',
  );
}
