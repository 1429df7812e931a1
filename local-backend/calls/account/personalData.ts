import type { State } from '../../core/State';
import { iso } from '../../core/time';
import type { Account } from '../../data/accounts';
import { type Order, orders } from '../../data/orders';
import { pointsLedger } from '../../data/points';
import { reviewsOf } from '../../data/reviews/reviews';
import { findUser } from '../../data/users';

/** An order as one side knows it. The other side's contact and money are not this person's data. */
function ownSideOf(order: Order, accountId: string) {
  const { id, number, status, lessonType, adults, children, sport, contact } = order;
  const { currency, subtotal, points, payable, commission, earnings } = order.price;
  return {
    ...{ id, number, status, lessonType, adults, children, sport, currency, subtotal },
    createdAt: iso(order.createdAt),
    times: order.slots.map(({ start, end }) => ({ start: iso(start), end: iso(end) })),
    ...(order.learnerId === accountId
      ? { coach: order.names.coach, contact, points, payable }
      : { learner: order.names.learner, commission, earnings }),
  };
}

/** The data that people can export. */
export function personalDataOf(state: State, { id, email, phone, createdAt }: Account) {
  const own = orders(state).filter(({ learnerId, coachId }) => [learnerId, coachId].includes(id));
  return {
    account: { id, email, phone, createdAt },
    profile: findUser(state, id) ?? null,
    orders: own.map((order) => ownSideOf(order, id)),
    reviews: {
      written: own.flatMap(({ learnerId, number, review }) =>
        learnerId === id && review ? { orderNumber: number, ...review } : [],
      ),
      received: reviewsOf(state, id),
    },
    points: pointsLedger(state).filter(({ userId }) => userId === id),
  };
}
