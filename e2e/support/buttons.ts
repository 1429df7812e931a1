import type { Locator, Page } from '@playwright/test';

type Within = Page | Locator;

/** A text must be the button's whole name. */
export const button = (within: Within, name: string | RegExp) =>
  within.getByRole('button', { name, exact: true });

export const press = (within: Within, name: string | RegExp) => button(within, name).click();

/** By the header's button, not the browser's. */
export const goBack = (page: Page) => press(page, 'Back');
