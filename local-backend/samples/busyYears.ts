import { DAY_MS, HOUR_MS } from '../../src/domain/durations';
import { people } from '../data/people';
import type { Backend } from '../family';
import { postMessage } from '../rules/messages';
import { ensureThread } from '../rules/threads';
import { playPastLesson } from './orders';
import { openSampleTimes, sampleCoach, type SampleTime } from './sampleLesson';

/** Each leaves two rows in the coach's ledger. */
const LESSONS = 250;
const MESSAGES = 1000;
const OPEN_DAYS = 62;
/** Before the oldest of the sample orders. */
const ENDED_DAYS_AGO = 360;

function giveLessons(backend: Backend): void {
  for (let count = LESSONS; count > 0; count -= 1) {
    const learner = count % 5 === 0 ? people.secondLearner : people.learner;
    playPastLesson(backend, ENDED_DAYS_AGO + count, learner.id);
  }
}

function writeMessages(backend: Backend): void {
  const { state } = backend;
  const [studentId, coachId] = [people.learner.id, people.coach.id];
  const end = state.dataSet.madeAt.getTime() - ENDED_DAYS_AGO * DAY_MS;
  for (let count = MESSAGES; count > 0; count -= 1) {
    state.asOf(end - count * 5 * HOUR_MS, () => {
      const thread = ensureThread(backend, { studentId, coachId, orderId: null });
      const message = postMessage(backend, thread, {
        senderId: count % 2 === 0 ? studentId : coachId,
        content: `Run ${count}: ${'the snow was good up there. '.repeat(1 + (count % 3)).trim()}`,
      });
      message.readAt = message.createdAt + HOUR_MS;
    });
  }
}

function openEveryDay({ state }: Backend): void {
  const times = Array.from({ length: OPEN_DAYS }, (_, day): SampleTime[] => [
    [day, 'morning'],
    [day, 'afternoon'],
  ]);
  openSampleTimes(state, sampleCoach(state), times.flat());
}

/**
 * Much data, for measuring: the sample learner's 200 lessons and 1,000 messages with the sample coach,
 * whose ledger has 500 rows and whose calendar is full.
 */
export function playBusyYears(backend: Backend): void {
  giveLessons(backend);
  writeMessages(backend);
  openEveryDay(backend);
}
