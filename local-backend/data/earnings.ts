import { records } from '../core/State';

/** A coach's earnings from a completed order, in units of the currency (not in cents). */
export interface Earning {
  orderId: string;
  coachId: string;
  currency: string;
  gross: number;
  commission: number;
  settledAt: number;
  /** When the platform refunded the lesson later, which cancels the earnings. */
  refundedAt?: number;
}

export const earnings = records<Earning[]>(() => []);
