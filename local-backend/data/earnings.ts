import { records } from '../core/state';

/** What a completed order brought its coach, in whole units of the currency. */
export interface Earning {
  orderId: string;
  coachId: string;
  currency: string;
  gross: number;
  commission: number;
  settledAt: number;
  /** When our team refunded the lesson after all, and took the earnings back. */
  refundedAt?: number;
}

export const earnings = records<Earning[]>(() => []);
