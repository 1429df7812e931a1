import { expect, type Locator, type Page } from '@playwright/test';

type Within = Page | Locator;

/** A string must equal the button's whole name. */
export const button = (within: Within, name: string | RegExp) =>
  within.getByRole('button', { name, exact: true });

/** For buttons whose name also contains other texts, such as rows and cards. */
export const buttonWith = (within: Within, part: string | RegExp) =>
  within.getByRole('button', { name: part });

export const press = (within: Within, name: string | RegExp) => button(within, name).click();

/** Uses the back button of the app's header, not that of the browser. */
export const goBack = (page: Page) => press(page, 'Back');

/** Taps twice within one frame, before the button can become disabled. */
export async function doubleTap(control: Locator): Promise<void> {
  await expect(control).toBeEnabled();
  await control.evaluate((element: HTMLElement) => {
    element.click();
    element.click();
  });
}
