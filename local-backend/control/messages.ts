import { safetyCases } from '../data/messages';
import type { MessageThread } from '../data/messageThreads';
import { people } from '../data/people';
import type { AddRoutes } from '../family';
import { conversationOf } from '../rules/conversations';
import { postMessage } from '../rules/messages';
import { ensureThread } from '../rules/threads';
import { ROOT } from './controlPath';

/** The default is the general thread of the sample learner and the sample coach. */
export type ThreadWish = Partial<Pick<MessageThread, 'studentId' | 'coachId' | 'orderId'>>;

export interface MessageWish extends ThreadWish {
  from: 'student' | 'coach';
  content: string;
}

/** Lets tests send messages as either side, and read conversations, reports and appeals. */
export const messageControls: AddRoutes = (backend) => {
  const { web, state } = backend;
  const threadFor = (wish: ThreadWish) =>
    ensureThread(backend, {
      studentId: people.learner.id,
      coachId: people.coach.id,
      orderId: null,
      ...wish,
    });

  web.post(`${ROOT}/messages`, async (call) => {
    const { from, content, ...wish } = await call.req.json<MessageWish>();
    const thread = threadFor(wish);
    const senderId = from === 'coach' ? thread.coachId : thread.studentId;
    return Response.json(postMessage(backend, thread, { senderId, content }));
  });

  web.post(`${ROOT}/conversation`, async (call) => {
    const thread = threadFor(await call.req.json<ThreadWish>());
    return Response.json(conversationOf(state, thread, thread.studentId));
  });

  web.get(`${ROOT}/safety-cases`, () => Response.json(safetyCases(state)));
};
