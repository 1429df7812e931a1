import type { Page } from '@playwright/test';

import { enCatalog } from '../../src/i18n/catalogs/en';

export const cardsOf = (page: Page, { search } = enCatalog) =>
  page.getByRole('button', { name: new RegExp(`${search.viewDetails}$`) });

/** What the cards say that are drawn now, line by line; the first line is the coach's name. */
export function readCards(page: Page): Promise<string[]> {
  // A card that leaves the list meanwhile tells its text without line breaks.
  return cardsOf(page).evaluateAll((cards) =>
    cards.flatMap((card) => (card.isConnected ? (card as HTMLElement).innerText : [])),
  );
}

export const nameOf = (card: string) => card.split('\n')[0] ?? '';
