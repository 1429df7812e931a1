/*
 * Checks a signed-in user's report about a review and confirms it, without storing anything.
 */
import { answer } from '../core/answers';
import { sentRecord, signedIn, text, type Family } from '../core/family';
import { refusal } from '../core/refusal';
import { reviews } from '../data/reviews/reviews';

const REASONS = ['spam', 'harassment', 'false_information', 'hate_or_threat', 'other'];

const reviewReports: Family = ({ web, state }) => {
  web.post('/api/mobile/reviews/:id/report', async (call) => {
    signedIn(call);
    const id = call.req.param('id');
    // Reviews are kept in several lists, so each is searched. This comes before the body is read:
    // an unknown review gives 404 even with an invalid reason.
    const isKnown = [...reviews(state).values()].some((written) =>
      written.some((review) => review.id === id),
    );
    if (!isKnown) throw refusal(404, 'REVIEW_NOT_FOUND');
    const { reasonCode } = await sentRecord(call);
    if (!REASONS.includes(text(reasonCode))) throw refusal(400, 'INVALID_REASON');
    return answer();
  });
};

export default reviewReports;
