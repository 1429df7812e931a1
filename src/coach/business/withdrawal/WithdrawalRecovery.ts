import { ObservableState } from '@/runtime/ObservableState';

import {
  clearPendingWithdrawal,
  type PendingWithdrawal,
  readPendingWithdrawal,
} from './pendingWithdrawalStore';
import { recoverAttempt } from './WithdrawalAttempt';

interface RecoveryState {
  /** A withdrawal that was refused, or whose outcome is unknown. */
  attempt: PendingWithdrawal | undefined;
  checking: boolean;
}

/** Recovers a coach's withdrawal whose response was lost, even if the app was ended since then. */
export class WithdrawalRecovery {
  readonly state = new ObservableState<RecoveryState>({ attempt: undefined, checking: false });

  constructor(private readonly userId: string) {}

  /** Returns whether a stored withdrawal turned out to be successful. */
  async run(): Promise<boolean> {
    if (this.state.read().checking) return false;
    this.state.change({ checking: true });
    const outcome = await recoverAttempt(this.userId);
    const attempt = await readPendingWithdrawal(this.userId);
    this.state.change({ attempt, checking: false });
    return outcome?.kind === 'made' || outcome?.kind === 'madeEarlier';
  }

  /**
   * Returns whether the outcome of a withdrawal is unknown, which prevents starting another one.
   */
  async isBlocking(): Promise<boolean> {
    const attempt = await readPendingWithdrawal(this.userId);
    return attempt !== undefined && !attempt.refusal;
  }

  /** Called when the coach has read the refusal. */
  async dismiss(): Promise<void> {
    const { attempt } = this.state.read();
    this.state.change({ attempt: undefined });
    if (attempt) await clearPendingWithdrawal(this.userId, attempt.idempotencyKey);
  }
}
