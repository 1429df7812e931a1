/*
 * Opens the consultation thread between the signed-in account and a coach, or returns the one that
 * already exists. The `coachUserId` of the request is first resolved to a known coach, and the
 * thread is then looked up by the pair of ids, so repeating the request yields the same thread id.
 */
import { randomUUID } from 'node:crypto';

import { answer } from '../core/answers';
import { sentRecord, signedIn, type Family } from '../core/family';
import { refusal } from '../core/refusal';
import { findCoach } from '../data/coaches/coaches';
import { messageThreads, type MessageThread } from '../data/messageThreads';

/** A learner has one thread with each coach for questions outside any order. */
const consultations: Family = ({ web, state }) => {
  web.post('/api/mobile/messages/threads/consultation', async (call) => {
    const studentId = signedIn(call).id;
    const coachId = findCoach(state, (await sentRecord(call)).coachUserId)?.id;
    if (!coachId) throw refusal(404, 'COACH_NOT_FOUND');
    // Without this check, coaches could open a thread with themselves on both sides.
    if (coachId === studentId) throw refusal(400, 'OWN_PROFILE');
    const threads = messageThreads(state);
    const known = threads.find(
      (thread) => thread.studentId === studentId && thread.coachId === coachId,
    );
    if (known) return answer({ threadId: known.id });
    const thread: MessageThread = {
      id: randomUUID(),
      type: 'consultation',
      studentId,
      coachId,
      createdAt: new Date().toISOString(),
    };
    threads.push(thread);
    return answer({ threadId: thread.id });
  });
};

export default consultations;
