/*
 * Checks a report about a review: the caller needs an account, the review must exist and the
 * reason must be one of the listed codes. The checks run in that order, so an unknown review is
 * refused before the body is read.
 */
import type { AddRoutes } from '../../backendContext';
import { text } from '../../core/json';
import { refusal } from '../../core/Refusal';
import { findReview } from '../../data/reviews/reviews';
import { jsonBody, requireAccount } from '../../hosted/call';
import { respond } from '../responses';

const REASONS = ['spam', 'harassment', 'false_information', 'hate_or_threat', 'other'];

export const reviewReports: AddRoutes = ({ web, state }) => {
  web.post('/api/mobile/reviews/:id/report', async (call) => {
    requireAccount(call);
    if (!findReview(state, call.req.param('id'))) throw refusal(404, 'REVIEW_NOT_FOUND');
    const { reasonCode } = await jsonBody(call);
    if (!REASONS.includes(text(reasonCode))) throw refusal(400, 'INVALID_REASON');
    return respond();
  });
};
