import { records, type State } from '../../core/State';

export type WithdrawalStatus =
  | 'submitted'
  | 'under_review'
  | 'approved_processing'
  | 'payment_initiated'
  | 'payment_failed'
  | 'paid'
  | 'returned'
  | 'rejected';

/** The payout account at the time of the request. */
export interface Transfer {
  accountId: string;
  accountNumberMasked: string;
  currency: string;
}

export interface Pickup {
  slotId: string;
  status: 'scheduled' | 'handed_over' | 'confirmed' | 'cancelled';
}

/** A withdrawal. Only `rules/wallet` may change it. Amounts are in minor units of `currency`. */
export interface Withdrawal {
  id: string;
  coachId: string;
  idempotencyKey: string;
  /** The request's content, to refuse a different request with the same key. */
  intent: string;
  status: WithdrawalStatus;
  currency: string;
  amountMinor: number;
  feeMinor: number;
  transfer?: Transfer;
  pickup?: Pickup;
  createdAt: number;
  /** When it is decided automatically, unless tests decide it. */
  dueAt?: number | undefined;
  paidAt?: number;
  /** When the amount was returned to the wallet. */
  returnedAt?: number;
  rejectionNote?: string | undefined;
}

/** All withdrawals, oldest first. */
export const withdrawals = records<Withdrawal[]>(() => []);

export const withdrawalsOf = (state: State, coachId: string): Withdrawal[] =>
  withdrawals(state).filter((withdrawal) => withdrawal.coachId === coachId);

/** Whether the withdrawal is still open, so that its amount is frozen. */
export const isRunning = ({ status }: Withdrawal): boolean =>
  !['paid', 'returned', 'rejected'].includes(status);
