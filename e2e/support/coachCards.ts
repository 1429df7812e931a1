import type { Page } from '@playwright/test';

import { enCatalog } from '../../src/i18n/catalogs/en';

export const cardsOf = (page: Page, { search } = enCatalog) =>
  page.getByRole('button', { name: new RegExp(`${search.viewDetails}$`) });

/** The texts of all rendered cards, with line breaks. The first line is the coach's name. */
export function readCards(page: Page): Promise<string[]> {
  // The text of a card that has just been removed would have no line breaks.
  return cardsOf(page).evaluateAll((cards) =>
    cards.flatMap((card) => (card.isConnected ? (card as HTMLElement).innerText : [])),
  );
}

export const nameOf = (card: string) => card.split('\n')[0] ?? '';
