import type { Page } from '@playwright/test';

import type { WalletPage } from './WalletPage';

export const IBAN = 'DE89370400440532013000';

/** Fills the fields that all accounts share. The holder's name is already filled in. */
export async function beginAccount(page: Page, wallet: WalletPage, flag: string): Promise<void> {
  await page.getByRole('radio').filter({ hasText: flag }).click();
  await wallet.field(wallet.texts.beneficiaryPhone).fill('+81 90 0000 0003');
  await page.getByRole('checkbox', { name: wallet.texts.ownershipAttestation }).click();
}

export async function fillAccountAbroad(
  wallet: WalletPage,
  { bank, swift, number }: { bank: string; swift: string; number: string },
): Promise<void> {
  const { texts } = wallet;
  await wallet.field(texts.bankName).fill(bank);
  await wallet.field(texts.intlAccountIdentifier).fill(number);
  await wallet.field(texts.beneficiaryNameLatin).fill('Claire Fontaine');
  await wallet.field(texts.beneficiaryAddress).fill('12 Rue du Lyret');
  await wallet.field(texts.beneficiaryCity).fill('Chamonix');
  await wallet.field('SWIFT / BIC').fill(swift);
  await wallet.field(texts.bankAddress).fill('1 Market Square');
}
