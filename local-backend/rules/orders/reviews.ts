import { randomUUID } from 'node:crypto';

import { DAY_MS } from '../../../src/domain/durations';
import { refusal } from '../../core/Refusal';
import type { State } from '../../core/State';
import { iso } from '../../core/time';
import type { Order } from '../../data/orders';
import { POINTS_RULES } from '../../data/points';
import { addReview, type Review } from '../../data/reviews/reviews';
import { bookPoints } from '../points';
import { learnerOfOrder } from './parties';
import { requireStatus, touch } from './transitions';

export type Opinion = Pick<Review, 'overallScore' | 'scores' | 'tags' | 'content'>;

export const editDeadlineOf = (review: Review): number =>
  Date.parse(review.createdAt) + 30 * DAY_MS;

export function editReview(state: State, order: Order, opinion: Opinion): void {
  if (!order.review) throw refusal(404, 'REVIEW_NOT_FOUND');
  if (state.now() > editDeadlineOf(order.review)) throw refusal(409, 'REVIEW_EDIT_WINDOW_EXPIRED');
  Object.assign(order.review, opinion);
  touch(state, order);
}

/** An order has one review with one reward, so a second submission edits the first. */
export function writeReview(state: State, order: Order, opinion: Opinion): void {
  requireStatus(order, 'completed');
  if (order.review) {
    editReview(state, order, opinion);
    return;
  }
  const { name, avatarUrl } = learnerOfOrder(state, order);
  order.review = {
    id: randomUUID(),
    studentName: name,
    studentAvatarUrl: avatarUrl ?? '',
    createdAt: iso(state.now()),
    reply: null,
    ...opinion,
  };
  addReview(state, order.coachId, order.review);
  bookPoints(state, order.learnerId, 'review_reward', POINTS_RULES.reviewReward);
  touch(state, order);
}
