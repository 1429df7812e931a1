import { refusal } from '../../core/Refusal';
import type { State } from '../../core/State';
import { findCoach } from '../../data/coaches/coaches';
import { portraitUrl } from '../../data/coaches/coachFiles';
import { findOrder, type Order } from '../../data/orders';
import { findUser } from '../../data/users';

export type Side = 'student' | 'coach';

/** Returns an order and the viewer's side of it. For anybody else the order does not exist. */
export function orderForViewer(state: State, accountId: string, orderId: unknown) {
  const order = findOrder(state, orderId);
  if (!order || ![order.learnerId, order.coachId].includes(accountId)) {
    throw refusal(404, 'ORDER_NOT_FOUND');
  }
  const side: Side = order.learnerId === accountId ? 'student' : 'coach';
  return { order, side };
}

/** Returns an order if the account is on the required side of it. */
export function orderOf(side: Side, state: State, accountId: string, orderId: unknown): Order {
  const seen = orderForViewer(state, accountId, orderId);
  if (seen.side !== side) throw refusal(403, 'NOT_ALLOWED');
  return seen.order;
}

/** The learner's current name and picture. */
export function learnerOfOrder(state: State, { learnerId: id, names }: Order) {
  const user = findUser(state, id);
  return { id, name: user?.display_name || names.learner, avatarUrl: user?.avatar_url ?? null };
}

/** The coach's current name and picture. */
export function coachOfOrder(state: State, { coachId: id, names }: Order) {
  const coach = findCoach(state, id);
  return { id, name: coach?.name ?? names.coach, avatarUrl: (coach && portraitUrl(coach)) || null };
}

/**
 * The side that has to act next; `undefined` while the order waits for time, money or the platform.
 */
export function nextActor({ status, dispute, isPaymentSettling }: Order): Side | undefined {
  if (isPaymentSettling) return undefined;
  switch (status) {
    case 'pending_payment':
    case 'pending_topup':
    case 'pending_completion_confirmation':
      return 'student';
    case 'paid_pending_coach_confirm':
    case 'reschedule_pending':
      return 'coach';
    case 'disputed':
      return dispute?.status === 'submitted' ? 'coach' : undefined;
    default:
      return undefined;
  }
}
