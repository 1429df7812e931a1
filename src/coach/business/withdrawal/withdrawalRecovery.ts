import { heldState } from '@/runtime/heldState';

import {
  clearPendingWithdrawal,
  type PendingWithdrawal,
  readPendingWithdrawal,
} from './pendingWithdrawalStore';
import { recoverAttempt } from './withdrawalAttempt';

interface RecoveryState {
  /** What the coach has to know of: a withdrawal that was refused, or whose outcome is unknown. */
  attempt: PendingWithdrawal | undefined;
  checking: boolean;
}

/** Looks after a coach's withdrawal whose response was lost, also by an app that was ended. */
export class WithdrawalRecovery {
  readonly state = heldState<RecoveryState>({ attempt: undefined, checking: false });

  constructor(private readonly userId: string) {}

  /** Returns whether there was one, and it is now known to be made. */
  async run(): Promise<boolean> {
    if (this.state.read().checking) return false;
    this.state.change({ checking: true });
    const outcome = await recoverAttempt(this.userId);
    const attempt = await readPendingWithdrawal(this.userId);
    this.state.change({ attempt, checking: false });
    return outcome?.kind === 'made' || outcome?.kind === 'madeEarlier';
  }

  /** While the outcome of one is unknown, no other may begin. */
  async isBlocking(): Promise<boolean> {
    const attempt = await readPendingWithdrawal(this.userId);
    return attempt !== undefined && !attempt.refusal;
  }

  /** The coach has read that it was refused. */
  dismiss = async (): Promise<void> => {
    const { attempt } = this.state.read();
    this.state.change({ attempt: undefined });
    if (attempt) await clearPendingWithdrawal(this.userId, attempt.idempotencyKey);
  };
}
