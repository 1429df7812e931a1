import { DAY_MS, HOUR_MS } from '../../src/domain/durations';
import type { Backend } from '../backendContext';
import { people } from '../data/people';
import { postMessage } from '../rules/messages';
import { ensureThread } from '../rules/threads';
import { addPastLesson } from './orders';
import { openSampleTimes, sampleCoach, type SampleTime } from './sampleLesson';

/** Each lesson adds two rows to the coach's ledger. */
const LESSONS = 250;
const MESSAGES = 1000;
const OPEN_DAYS = 62;
/** This history ends before the oldest of the other sample orders. */
const ENDED_DAYS_AGO = 360;

function addLessons(backend: Backend): void {
  for (let count = LESSONS; count > 0; count -= 1) {
    const learner = count % 5 === 0 ? people.secondLearner : people.learner;
    addPastLesson(backend, ENDED_DAYS_AGO + count, learner.id);
  }
}

function addMessages(backend: Backend): void {
  const { state } = backend;
  const [studentId, coachId] = [people.learner.id, people.coach.id];
  const end = state.dataSet.loadedAt.getTime() - ENDED_DAYS_AGO * DAY_MS;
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
 * Adds much data, for measurements: 200 lessons and 1,000 messages of the sample learner with the
 * sample coach, who also gets a ledger of 500 rows and a full calendar.
 */
export function addBusyYears(backend: Backend): void {
  addLessons(backend);
  addMessages(backend);
  openEveryDay(backend);
}
