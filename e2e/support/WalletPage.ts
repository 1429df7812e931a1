import { expect, type Locator, type Page } from '@playwright/test';

import type { Person } from '../../local-backend/data/people';
import type { Withdrawal } from '../../local-backend/data/wallet/withdrawals';
import type { PayoutStep } from '../../local-backend/rules/wallet/payouts';
import { enCatalog } from '../../src/i18n/catalogs/en';
import { openSignedIn } from './signIn';
import type { TestBackend } from './TestBackend';

export const WALLET_LINK = '/app/coach/wallet';
export const WITHDRAWALS = '/api/mobile/coach/withdrawals';

/** Reads an amount in minor units. It works in every language because only digits count. */
export async function amountOf(figure: Locator): Promise<number> {
  return Number((await figure.textContent())?.replace(/\D/g, ''));
}

/** The withdrawals that a coach made in this test, without those of the sample data. */
export async function newWithdrawals(
  backend: TestBackend,
  { id }: Pick<Person, 'id'>,
): Promise<Withdrawal[]> {
  const all = await backend.get<Withdrawal[]>('withdrawals', { coachId: id });
  return all.filter(({ createdAt }) => createdAt > Date.now() - 600_000);
}

/** Processes a coach's last withdrawal, as the finance team would. */
export async function decide(
  backend: TestBackend,
  coach: Pick<Person, 'id'>,
  step: PayoutStep,
): Promise<void> {
  const last = (await newWithdrawals(backend, coach)).at(-1);
  await backend.post(`withdrawals/${last?.id}`, { step });
}

/** The controls of the coach's wallet. */
export class WalletPage {
  readonly texts: (typeof enCatalog)['coachWallet'];

  constructor(
    private readonly page: Page,
    readonly catalog = enCatalog,
  ) {
    this.texts = catalog.coachWallet;
  }

  async open(coach: Person): Promise<void> {
    await openSignedIn(this.page, coach, WALLET_LINK);
    await expect(this.figure(this.texts.available)).toBeVisible();
  }

  button(name: string, within: Page | Locator = this.page): Locator {
    return within.getByRole('button', { name, exact: true });
  }

  field(label: string): Locator {
    return this.page.getByRole('textbox', { name: label });
  }

  /** A toast, a notice or a heading. */
  text(text: string): Locator {
    return this.page.getByText(text, { exact: true }).filter({ visible: true }).last();
  }

  openTab(tab: keyof WalletPage['texts']['tabs']): Promise<void> {
    return this.page.getByRole('tab', { name: this.texts.tabs[tab], exact: true }).click();
  }

  /** Presses the button that replaces pull-to-refresh in a browser. */
  refresh(): Promise<void> {
    return this.page.getByRole('button', { name: /^(Refresh|刷新|重新整理)$/ }).click();
  }

  /** Presses the close button in the sheet's header; the backdrop has the same name. */
  closeSheet(): Promise<void> {
    return this.button(this.catalog.common.close).first().click();
  }

  async balances() {
    const { available, frozen, estimated } = this.texts;
    return {
      available: await amountOf(this.figure(available)),
      frozen: await amountOf(this.figure(frozen)),
      estimated: await amountOf(this.figure(estimated)),
    };
  }

  expectBalances(balances: Partial<Awaited<ReturnType<WalletPage['balances']>>>): Promise<void> {
    return expect.poll(() => this.balances()).toMatchObject(balances);
  }

  /** Fills the withdrawal form. Without an amount, it withdraws the whole balance. */
  async fillWithdrawal(amount?: string, method?: 'cash'): Promise<void> {
    await this.button(this.texts.withdraw).first().click();
    if (amount) await this.field(this.texts.withdrawAmount).fill(amount);
    else await this.button(this.texts.withdrawAll).click();
    if (method) await this.page.getByRole('radio', { name: this.texts.cashPickup }).click();
  }

  async submit(): Promise<void> {
    await this.button(this.texts.reviewWithdrawal).click();
    await this.button(this.texts.submit).click();
  }

  async withdraw(amount?: string, method?: 'cash'): Promise<void> {
    await this.fillWithdrawal(amount, method);
    await this.submit();
  }

  private figure(label: string): Locator {
    return this.page.getByRole('group', { name: label });
  }
}
