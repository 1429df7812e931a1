import { records, type State } from '../../core/state';

export type WithdrawalStatus =
  | 'submitted'
  | 'under_review'
  | 'approved_processing'
  | 'payment_initiated'
  | 'payment_failed'
  | 'paid'
  | 'returned'
  | 'rejected';

/** The account as it was when the withdrawal was asked for. */
export interface Transfer {
  accountId: string;
  accountNumberMasked: string;
  currency: string;
}

export interface Pickup {
  slotId: string;
  status: 'scheduled' | 'handed_over' | 'confirmed' | 'cancelled';
}

/** Only `rules/wallet` changes one. Amounts are minor units of `currency`. */
export interface Withdrawal {
  id: string;
  coachId: string;
  idempotencyKey: string;
  /** What was asked for under that key, to be compared with a repeated request. */
  intent: string;
  status: WithdrawalStatus;
  currency: string;
  amountMinor: number;
  feeMinor: number;
  transfer?: Transfer;
  pickup?: Pickup;
  createdAt: number;
  /** When it moves on by itself, where nobody plays our finance team. */
  dueAt?: number | undefined;
  paidAt?: number;
  /** When the money came back into the wallet. */
  givenBackAt?: number;
  rejectionNote?: string | undefined;
}

/** The oldest first. */
export const withdrawals = records<Withdrawal[]>(() => []);

export const withdrawalsOf = (state: State, coachId: string): Withdrawal[] =>
  withdrawals(state).filter((withdrawal) => withdrawal.coachId === coachId);

/** Its amount is frozen. */
export const isRunning = ({ status }: Withdrawal): boolean =>
  !['paid', 'returned', 'rejected'].includes(status);
