/*
 * Combines an order's price with its earning record, if there is one, to show what the coach can
 * expect or has received.
 */
import type { State } from '../../core/State';
import { isoOrNull } from '../../core/time';
import { type Earning, earnings } from '../../data/earnings';
import { type Order, type OrderStatus, UNDER_WAY } from '../../data/orders';
import { COMMISSION_PERCENT } from '../../rules/prices';

function settlementOf(status: OrderStatus, earning: Earning | undefined): string {
  // An existing earning decides the result whatever the order's status is. The status matters only
  // before there is one.
  if (earning) return earning.refundedAt ? 'adjusted' : 'settled';
  const isOpen = status === 'pending_payment' || UNDER_WAY.includes(status);
  return isOpen ? 'estimated' : 'not_applicable';
}

/** A coach's earnings from an order. */
export function earningsView(state: State, { id, status, price }: Order) {
  const earning = earnings(state).find(({ orderId }) => orderId === id);
  const settlementStatus = settlementOf(status, earning);
  // With earnings of 80, an open or settled order shows 80, and a refunded or closed one shows 0.
  // The actual amount stays null until an earning exists.
  const amount = ['estimated', 'settled'].includes(settlementStatus) ? price.earnings : 0;
  return {
    grossAmount: price.subtotal,
    commissionRate: COMMISSION_PERCENT,
    commissionAmount: price.commission,
    estimatedNetAmount: price.earnings,
    actualNetAmount: earning ? amount : null,
    displayAmount: amount,
    settlementStatus,
    settledAt: isoOrNull(earning?.refundedAt ?? earning?.settledAt),
  };
}
