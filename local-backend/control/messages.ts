/*
 * Adds routes that post a message, read a conversation and list safety cases. The first two turn
 * the request into a thread with `threadFor`, then hand that thread to the messaging rules.
 */
import type { AddRoutes } from '../backendContext';
import { safetyCases } from '../data/messages';
import type { MessageThread } from '../data/messageThreads';
import { people } from '../data/people';
import { conversationOf } from '../rules/conversations';
import { postMessage } from '../rules/messages';
import { ensureThread } from '../rules/threads';
import { ROOT } from './controlPath';

/** The default is the general thread of the sample learner and the sample coach. */
export type ThreadRequest = Partial<Pick<MessageThread, 'studentId' | 'coachId' | 'orderId'>>;

export interface MessageRequest extends ThreadRequest {
  from: 'student' | 'coach';
  content: string;
}

/** Lets tests send messages as either side, and read conversations, reports and appeals. */
export const messageControls: AddRoutes = (backend) => {
  const { web, state } = backend;
  // The request is spread last, so its fields win over the defaults: `{ orderId: 'a' }` keeps the
  // sample learner and coach but selects that order.
  const threadFor = (request: ThreadRequest) =>
    ensureThread(backend, {
      studentId: people.learner.id,
      coachId: people.coach.id,
      orderId: null,
      ...request,
    });

  web.post(`${ROOT}/messages`, async (call) => {
    // `from` and `content` are split off, so that they are not passed on as thread fields.
    const { from, content, ...request } = await call.req.json<MessageRequest>();
    const thread = threadFor(request);
    // The sender's id comes from the thread, so it also fits a request that names another coach or
    // student.
    const senderId = from === 'coach' ? thread.coachId : thread.studentId;
    return Response.json(postMessage(backend, thread, { senderId, content }));
  });

  web.post(`${ROOT}/conversation`, async (call) => {
    const thread = threadFor(await call.req.json<ThreadRequest>());
    return Response.json(conversationOf(state, thread, thread.studentId));
  });

  web.get(`${ROOT}/safety-cases`, () => Response.json(safetyCases(state)));
};
