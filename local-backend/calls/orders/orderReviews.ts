/*
 * Lets learners write, read and edit the review of an order, and lets coaches list their reviews
 * and reply to them. Learners reach a review through their order, coaches through a review id that
 * is looked up among their own reviews. New and edited reviews pass through the same check of the
 * input before the review rules store them. The reply is part of the review, so both sides read it
 * from the same place.
 */
import { textsOf } from '../../../src/domain/fields';
import type { AddRoutes } from '../../backendContext';
import { isRecord, type JsonRecord, text } from '../../core/json';
import { refusal } from '../../core/Refusal';
import { iso } from '../../core/time';
import { POINTS_RULES } from '../../data/points';
import { DIMENSIONS, type Review, reviewsOf } from '../../data/reviews/reviews';
import { jsonBody } from '../../hosted/call';
import { editDeadlineOf, editReview, type Opinion, writeReview } from '../../rules/orders/reviews';
import { requireStatus } from '../../rules/orders/transitions';
import { requireCoachAccount } from '../coach/coachAccount';
import { respond } from '../responses';
import { ORDER_PATH, requestedOrder } from './orderCall';

const REPLY_LENGTH = { least: 2, most: 1000 };

/**
 * Accepts numbers above 0 and up to 10, including fractions such as 7.5. NaN fails both
 * comparisons, and a score sent as the string '8' is refused.
 */
const isScore = (value: unknown): value is number =>
  typeof value === 'number' && value > 0 && value <= 10;

/**
 * The overall score is required, but an invalid dimension score is just left out. With an overall
 * score of 9 and one dimension of 12, the review is accepted without that dimension.
 */
function opinionOf({ overallScore, dimensionScores, tags, content }: JsonRecord): Opinion {
  if (!isScore(overallScore)) throw refusal(400, 'REVIEW_SCORE_REQUIRED');
  const scores: Opinion['scores'] = {};
  for (const name of DIMENSIONS) {
    // Going through DIMENSIONS and not through the sent names keeps unknown names out. If
    // dimensionScores is not an object, the score is false and is skipped.
    const score = isRecord(dimensionScores) && dimensionScores[name];
    if (isScore(score)) scores[name] = score;
  }
  return { overallScore, scores, tags: textsOf(tags), content: text(content).trim() };
}

const replyView = ({ reply }: Review) => (reply === null ? null : { content: reply });

/** A learner's review of an order, and the coach's replies to reviews. */
export const orderReviews: AddRoutes = ({ web, state }) => {
  const path = `${ORDER_PATH}/review`;

  web.get(path, (call) => {
    const order = requestedOrder(state, call, 'student');
    const { review } = order;
    // The status matters only while there is no review. An existing review stays readable even if
    // the order is no longer 'completed'.
    if (!review) requireStatus(order, 'completed');
    return respond({
      pointsReward: POINTS_RULES.reviewReward,
      review: review
        ? {
            overallScore: review.overallScore,
            dimensionScores: review.scores,
            tags: review.tags,
            content: review.content,
            canEdit: state.now() <= editDeadlineOf(review),
            editDeadlineAt: iso(editDeadlineOf(review)),
            coachReply: replyView(review),
          }
        : null,
    });
  });

  web.post(path, async (call) => {
    const sent = await jsonBody(call);
    // The order is looked up before the opinion is checked, so an account that isn't its learner
    // is refused for that reason, whatever scores it sent.
    writeReview(state, requestedOrder(state, call, 'student'), opinionOf(sent));
    return respond({ points: POINTS_RULES.reviewReward });
  });

  web.patch(path, async (call) => {
    const sent = await jsonBody(call);
    // An edit replaces the whole opinion: tags or dimension scores that are not sent again are not
    // carried over by opinionOf.
    editReview(state, requestedOrder(state, call, 'student'), opinionOf(sent));
    return respond();
  });

  web.get('/api/mobile/coach/reviews', (call) =>
    respond({
      items: reviewsOf(state, requireCoachAccount(state, call).id).map((review) => ({
        id: review.id,
        student: { name: review.studentName, avatarUrl: review.studentAvatarUrl || null },
        createdAt: review.createdAt,
        overallScore: review.overallScore,
        content: review.content || null,
        reply: replyView(review),
      })),
    }),
  );

  web.post('/api/mobile/coach/reviews', async (call) => {
    const { reviewId, content } = await jsonBody(call);
    // Searching only this coach's reviews means that another coach's review id gets the same 404
    // as an unknown one.
    const review = reviewsOf(state, requireCoachAccount(state, call).id).find(
      ({ id }) => id === reviewId,
    );
    if (!review) throw refusal(404, 'REVIEW_NOT_FOUND');
    const reply = text(content).trim();
    // The length is measured after trimming, and both limits are allowed: ' ok ' counts as 2 and
    // passes, while spaces alone count as 0 and are refused.
    if (reply.length < REPLY_LENGTH.least || reply.length > REPLY_LENGTH.most) {
      throw refusal(400, 'REVIEW_REPLY_INVALID');
    }
    // A review has one reply, so sending another replaces the earlier text.
    review.reply = reply;
    return respond();
  });
};
