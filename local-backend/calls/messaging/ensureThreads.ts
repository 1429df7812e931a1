/*
 * Two routes that turn a coach or an order into a thread id, with which the other messaging routes
 * are then called. Both resolve the learner and the coach first, then pass them to ensureThread
 * with an order id, or with null for the general thread.
 */
import type { AddRoutes } from '../../backendContext';
import { refusal } from '../../core/Refusal';
import { jsonBody, requireAccount } from '../../hosted/call';
import { findBookableCoach } from '../../rules/coaches/gate';
import { orderForViewer } from '../../rules/orders/parties';
import { ensureThread } from '../../rules/threads';
import { respond } from '../responses';

/** Returns the thread of a learner and a coach: one for each order, and a general one. */
export const ensureThreads: AddRoutes = (backend) => {
  const { web, state } = backend;

  web.post('/api/mobile/messages/threads/consultation', async (call) => {
    const studentId = requireAccount(call).id;
    // A missing result becomes an undefined id, so a coach who is not bookable ends as a 404
    // before any thread is made.
    const coachId = findBookableCoach(state, (await jsonBody(call)).coachUserId)?.id;
    if (!coachId) throw refusal(404, 'COACH_NOT_FOUND');
    if (coachId === studentId) throw refusal(400, 'OWN_PROFILE');
    return respond({ threadId: ensureThread(backend, { studentId, coachId, orderId: null }).id });
  });

  web.post('/api/mobile/messages/threads/order', async (call) => {
    const { order } = orderForViewer(
      state,
      requireAccount(call).id,
      (await jsonBody(call)).orderId,
    );
    // Both people come from the order and not from the caller, so the learner stays the learner
    // whoever of them asks.
    const { id: orderId, learnerId: studentId, coachId } = order;
    return respond({ threadId: ensureThread(backend, { studentId, coachId, orderId }).id });
  });
};
