import { refusal } from '../../core/refusal';
import type { State } from '../../core/state';
import { findCoach } from '../../data/coaches/coaches';
import { portraitUrl } from '../../data/coaches/coachFiles';
import { findOrder, type Order } from '../../data/orders';
import { findUser } from '../../data/users';

export type Side = 'student' | 'coach';

/** An order and the viewer's side of it. To anybody else it does not exist. */
export function orderSeenBy(state: State, accountId: string, orderId: unknown) {
  const order = findOrder(state, orderId);
  if (!order || ![order.learnerId, order.coachId].includes(accountId)) {
    throw refusal(404, 'ORDER_NOT_FOUND');
  }
  const side: Side = order.learnerId === accountId ? 'student' : 'coach';
  return { order, side };
}

/** An order on which only one side may act. */
export function orderOf(side: Side, state: State, accountId: string, orderId: unknown): Order {
  const seen = orderSeenBy(state, accountId, orderId);
  if (seen.side !== side) throw refusal(403, 'NOT_ALLOWED');
  return seen.order;
}

/** The learner as they look today. */
export function learnerOfOrder(state: State, { learnerId: id, names }: Order) {
  const user = findUser(state, id);
  return { id, name: user?.display_name || names.learner, avatarUrl: user?.avatar_url ?? null };
}

/** The coach as they look today. */
export function coachOfOrder(state: State, { coachId: id, names }: Order) {
  const coach = findCoach(state, id);
  return { id, name: coach?.name ?? names.coach, avatarUrl: (coach && portraitUrl(coach)) || null };
}

/** Who must act for the order to go on; nobody while it waits for time, money or our team. */
export function waitsFor({ status, dispute, isPaymentSettling }: Order): Side | undefined {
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
