import type { ApiResult } from '@/runtime/network/apiClient';
import { PagedList } from '@/runtime/PagedList';
import { RecordLoader } from '@/runtime/RecordLoader';

import {
  fetchCoachWallet,
  fetchPayoutAccounts,
  fetchWalletLedger,
  fetchWithdrawals,
} from '../coachOperationsApi';
import type { PayoutAccount } from '../records/payoutAccountRecords';
import type { Page, WalletSummary } from '../records/walletRecords';

function walletList<Item extends { id: string }>(
  fetchPage: (cursor?: string) => Promise<ApiResult<Page<Item>>>,
) {
  return new PagedList<Item, Page<Item>, string>({
    idOf: ({ id }) => id,
    load: (cursor) => fetchPage(cursor),
  });
}

/**
 * The four parts of a coach's wallet. A part that fails keeps its old data and does not affect the
 * others.
 */
export class Wallet {
  readonly summary = new RecordLoader<WalletSummary>();
  readonly accounts = new RecordLoader<Page<PayoutAccount>>();
  readonly ledger = walletList(fetchWalletLedger);
  readonly withdrawals = walletList(fetchWithdrawals);

  /** Reloads without a loading indicator. */
  readonly refresh = async (): Promise<void> => {
    await Promise.all([
      this.summary.refresh(fetchCoachWallet),
      this.accounts.refresh(fetchPayoutAccounts),
      this.ledger.recover(),
      this.withdrawals.recover(),
    ]);
  };

  /** Reloads with a loading indicator. */
  readonly retry = async (): Promise<void> => {
    await Promise.all([
      this.summary.retry(fetchCoachWallet),
      this.accounts.retry(fetchPayoutAccounts),
      this.ledger.reload(),
      this.withdrawals.reload(),
    ]);
  };

  close(): void {
    for (const part of [this.summary, this.accounts, this.ledger, this.withdrawals]) part.close();
  }
}
