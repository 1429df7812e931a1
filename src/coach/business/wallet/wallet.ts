/*
 * Holds a coach's wallet as observable state: the summary and accounts directly, the ledger and
 * withdrawals as paged lists. A load fetches all four in parallel and merges what succeeded.
 * Separately, a withdrawal written down before its outcome was known can be resolved, which
 * triggers a refresh if it was made. Both paths report through the single failure in the state.
 */
import { heldState } from '@/runtime/heldState';
import { PagedList } from '@/runtime/pagedList';
import { trackMobileEvent } from '@/runtime/telemetry/trackMobileEvent';

import type { CoachApiFailure, CoachApiResult } from '../../coachApi';
import {
  fetchCoachWallet,
  fetchPayoutAccounts,
  fetchWalletLedger,
  fetchWithdrawals,
} from '../coachOperationsApi';
import type { PayoutAccount } from '../records/payoutAccountRecords';
import type { Page, WalletSummary } from '../records/walletRecords';
import {
  clearPendingWithdrawal,
  readPendingWithdrawal,
} from '../withdrawal/pendingWithdrawalStore';
import { resolveAttempt } from '../withdrawal/withdrawalAttempt';

export interface WalletFailure {
  code: string;
  /** `offline` is any request without a response; `recovery`, a withdrawal of unknown outcome. */
  kind: 'offline' | 'partial' | 'recovery';
}

interface WalletState {
  summary: WalletSummary | undefined;
  /** Missing until they have been loaded once. */
  accounts: PayoutAccount[] | undefined;
  run: 'loading' | 'refreshing' | undefined;
  failure: WalletFailure | undefined;
  /** The key of a withdrawal whose outcome is unknown. While there is one, no other may begin. */
  unresolvedKey: string | undefined;
}

type WalletList<Item> = PagedList<Item, Page<Item>, CoachApiFailure>;

/**
 * Adapts an API call to a paged list. The whole failed answer becomes the list's error, because
 * failureOf needs its status as well as its code.
 */
function walletList<Item extends { id: string }>(
  fetchPage: (cursor?: string) => Promise<CoachApiResult<Page<Item>>>,
): WalletList<Item> {
  return new PagedList({
    idOf: ({ id }) => id,
    async load(cursor) {
      const answer = await fetchPage(cursor);
      return answer.ok ? answer : { ok: false, error: answer };
    },
  });
}

/** Nothing, too, when the request was not made or was overtaken. */
async function failureIn(list: Wallet['ledger' | 'withdrawals'], request: 'reload' | 'loadMore') {
  return (await list[request]()) ? undefined : list.state.read().error;
}

function failureOf(...calls: (CoachApiFailure | false | undefined)[]): WalletFailure | undefined {
  // Drops undefined and the false left by `!x.ok && x`, so callers can pass each call without
  // checking it first. One status of 0 is enough to make the whole failure `offline`: 500 and 0
  // together give `offline`, 500 alone gives `partial`.
  const failed = calls.filter((call) => typeof call === 'object');
  if (failed.length === 0) return undefined;
  return {
    code: failed.find(({ error }) => error)?.error ?? 'partial_failure',
    kind: failed.some(({ status }) => status === 0) ? 'offline' : 'partial',
  };
}

/** A coach's wallet as long as its screen is open. What was loaded stays through every failure. */
export class Wallet {
  readonly state = heldState<WalletState>({
    summary: undefined,
    accounts: undefined,
    run: 'loading',
    failure: undefined,
    unresolvedKey: undefined,
  });
  readonly ledger = walletList(fetchWalletLedger);
  readonly withdrawals = walletList(fetchWithdrawals);
  /**
   * Number of the latest load, by which an overtaken one recognizes itself.
   */
  private loads = 0;
  private recovering = false;
  /**
   * The failure last caused by loading a further page. It is compared by identity with the one in
   * the state, so it must stay the same object.
   */
  private pageFailure: WalletFailure | undefined;

  constructor(readonly userId: string) {}

  load = () => this.loadAll('loading');

  refresh = () => this.loadAll('refreshing');

  async loadMore(name: 'ledger' | 'withdrawals'): Promise<void> {
    // Trying again takes the last page's failure back, and no other.
    if (this.state.read().failure === this.pageFailure) this.state.change({ failure: undefined });
    // Assigned even on success, so that a failure already dealt with isn't mistaken for a current
    // one.
    this.pageFailure = failureOf(await failureIn(this[name], 'loadMore'));
    if (this.pageFailure) this.state.change({ failure: this.pageFailure });
  }

  markUnresolved(idempotencyKey: string): void {
    this.state.change({ unresolvedKey: idempotencyKey });
  }

  markResolved(idempotencyKey: string): void {
    // Ignores a late answer about another withdrawal, which must not lift the block of the current
    // one.
    if (this.state.read().unresolvedKey === idempotencyKey) {
      this.state.change({ unresolvedKey: undefined });
    }
  }

  /** Finds out what became of a withdrawal that was written down, if there is one. */
  async recoverPendingWithdrawal(onRecovered: () => void): Promise<void> {
    // A call during a running recovery returns at once, and its onRecovered is not called.
    if (this.recovering) return;
    this.recovering = true;
    const recovered = await this.resolveStoredAttempt();
    this.recovering = false;
    if (!recovered) return;
    onRecovered();
    await this.refresh();
  }

  private async resolveStoredAttempt(): Promise<boolean> {
    const attempt = await readPendingWithdrawal(this.userId);
    // Set before the outcome is requested, so the key is already known while the answer is
    // awaited. With nothing stored, this clears it.
    this.state.change({ unresolvedKey: attempt?.idempotencyKey });
    if (!attempt) {
      // Takes back only the recovery's own failure; one from loading stays.
      if (this.state.read().failure?.kind === 'recovery') this.state.change({ failure: undefined });
      return false;
    }

    const outcome = await resolveAttempt(attempt);
    // The stored attempt and its key are kept here, so a later call can ask again.
    if (outcome.kind === 'unknown') {
      this.state.change({ failure: { code: 'withdrawal_recovery_pending', kind: 'recovery' } });
      return false;
    }
    // Reached once the outcome is certain, whether made or refused. The stored attempt is removed
    // before the key is released.
    await clearPendingWithdrawal(this.userId, attempt.idempotencyKey);
    this.markResolved(attempt.idempotencyKey);
    // Only this result makes the caller announce the recovery and refresh. A refusal is shown as a
    // failure instead.
    if (outcome.kind === 'made') return true;
    this.state.change({ failure: { code: outcome.error, kind: 'partial' } });
    return false;
  }

  private async loadAll(run: WalletState['run']): Promise<void> {
    const load = (this.loads += 1);
    this.state.change({ run, failure: undefined });
    const [summary, ledgerFailure, withdrawalsFailure, accounts] = await Promise.all([
      fetchCoachWallet(),
      failureIn(this.ledger, 'reload'),
      failureIn(this.withdrawals, 'reload'),
      fetchPayoutAccounts(),
    ]);
    // If load 1 is still waiting when load 2 starts, the counter is 2 and load 1 stops here. It
    // writes neither old data nor the end of `run`, which load 2 will do.
    if (load !== this.loads) return;

    // The summary's failure counts only if the lists and accounts have none.
    const failure =
      failureOf(ledgerFailure, withdrawalsFailure, !accounts.ok && accounts) ??
      failureOf(!summary.ok && summary);
    // Spreading false adds nothing, so a failed part keeps its earlier data. Likewise, `failure`
    // isn't written without a new one, which preserves a failure that a recovery set in the
    // meantime.
    this.state.change({
      run: undefined,
      ...(summary.ok && { summary: summary.data }),
      ...(accounts.ok && { accounts: accounts.data.items }),
      ...(failure && { failure }),
    });
    trackMobileEvent('coach_wallet_viewed');
  }
}
