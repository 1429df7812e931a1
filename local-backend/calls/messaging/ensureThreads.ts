import { refusal } from '../../core/refusal';
import type { Family } from '../../family';
import { sentRecord, signedIn } from '../../hosted/call';
import { findBookableCoach } from '../../rules/coaches/gate';
import { orderForViewer } from '../../rules/orders/parties';
import { ensureThread } from '../../rules/threads';
import { answer } from '../answers';

/** Returns the thread of a learner and a coach: one for each order, and a general one. */
export const ensureThreads: Family = (backend) => {
  const { web, state } = backend;

  web.post('/api/mobile/messages/threads/consultation', async (call) => {
    const studentId = signedIn(call).id;
    const coachId = findBookableCoach(state, (await sentRecord(call)).coachUserId)?.id;
    if (!coachId) throw refusal(404, 'COACH_NOT_FOUND');
    if (coachId === studentId) throw refusal(400, 'OWN_PROFILE');
    return answer({ threadId: ensureThread(backend, { studentId, coachId, orderId: null }).id });
  });

  web.post('/api/mobile/messages/threads/order', async (call) => {
    const { order } = orderForViewer(state, signedIn(call).id, (await sentRecord(call)).orderId);
    const { id: orderId, learnerId: studentId, coachId } = order;
    return answer({ threadId: ensureThread(backend, { studentId, coachId, orderId }).id });
  });
};
