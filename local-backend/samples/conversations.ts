/*
 * Fills the inbox with sample conversations by sending each line through the normal message rules
 * at a moment in the past. Written exchanges and generated questions to other coaches have the
 * same shape, so addExchange plays both. It counts times back from the end of an exchange, and
 * addMessage turns one line into a message, storing drawn photos on the way.
 */
import { DAY_MS, MINUTE_MS } from '../../src/domain/durations';
import type { Backend } from '../backendContext';
import { coaches } from '../data/coaches/coaches';
import type { Attachment } from '../data/messages';
import type { MessageThread } from '../data/messageThreads';
import { people } from '../data/people';
import {
  SAMPLE_EXCHANGES,
  SAMPLE_QUESTIONS,
  type SampleExchange,
  type SampleLine,
} from '../data/sampleConversations';
import { sampleOrderId } from '../data/sampleOrderIds';
import { drawScene, type Subject } from '../drawings/scene';
import { postMessage } from '../rules/messages';
import { ensureThread } from '../rules/threads';

const BETWEEN_LINES_MS = 4 * MINUTE_MS;
const MAX_QUESTIONS = 26;

/**
 * The path contains the current moment, which addExchange has set to the time of the line, so the
 * same subject in two lines gets two files.
 */
function storePhoto({ state, files }: Backend, subject: Subject): Attachment {
  const drawing = drawScene({ subject, light: 'morning', gear: 'skis', jacket: 'blue' });
  // Encoded first, so that `fileSize` counts bytes and not characters.
  const file = { type: 'image/svg+xml', bytes: new TextEncoder().encode(drawing) };
  const storagePath = `message-attachments/samples/${state.now()}-${subject}`;
  files.put(storagePath, file);
  return {
    storagePath,
    fileName: `${subject}.svg`,
    fileSize: file.bytes.length,
    mimeType: file.type,
  };
}

/**
 * A line carries its sender as a prefix: 'S: Hello' becomes 'Hello' from the student, and a prefix
 * that does not start with S means the coach. The prefix must be three characters long, because
 * that many are cut off.
 */
function addMessage(backend: Backend, thread: MessageThread, sample: SampleLine) {
  const entry = typeof sample === 'string' ? { line: sample } : sample;
  if ('system' in entry)
    return postMessage(backend, thread, { senderId: null, content: entry.system });
  const { line, photos = [], isRecalled, isUnderReview = false } = entry;
  const message = postMessage(backend, thread, {
    senderId: line.startsWith('S') ? thread.studentId : thread.coachId,
    content: line.slice('S: '.length),
    attachments: photos.map((subject) => ({ ...storePhoto(backend, subject), isUnderReview })),
  });
  if (isRecalled) message.recalledAt = message.createdAt + MINUTE_MS;
  return message;
}

function addExchange(backend: Backend, exchange: SampleExchange): void {
  const { state } = backend;
  const { studentId = people.learner.id, coachId = people.coach.id, order, lines } = exchange;
  // Rounded because `daysAgo` can be a fraction, such as 6.3.
  const end = state.dataSet.loadedAt.getTime() - Math.round(exchange.daysAgo * DAY_MS);
  lines.forEach((line, index) => {
    // The last line falls exactly on `end`. With three lines, the first is sent eight minutes
    // earlier and the second four.
    const linesToCome = lines.length - 1 - index;
    state.asOf(end - linesToCome * BETWEEN_LINES_MS, () => {
      const orderId = order ? sampleOrderId(order) : null;
      const thread = ensureThread(backend, { studentId, coachId, orderId });
      const message = addMessage(backend, thread, line);
      // With `unread: 1` only the last line, which has 0 lines to come, stays unread. Without a
      // value all lines are read.
      if (linesToCome >= (exchange.unread ?? 0)) message.readAt = message.createdAt + MINUTE_MS;
      if (exchange.isClosed) thread.isClosed = true;
    });
  });
}

/**
 * Adds the sample conversations. The sample learner has enough of them for a second page of the
 * inbox.
 */
export function addSampleConversations(backend: Backend): void {
  const accountIds: string[] = Object.values(people).map(({ id }) => id);
  // Coaches who are sample accounts are left out. The 26th question, with index 25, is 37.5 days
  // old.
  const questions = coaches(backend.state)
    .filter(({ id }) => !accountIds.includes(id))
    .slice(0, MAX_QUESTIONS)
    .map(({ id: coachId }, index): SampleExchange => ({
      coachId,
      daysAgo: 5 + index * 1.3,
      lines: SAMPLE_QUESTIONS[index % SAMPLE_QUESTIONS.length] ?? [],
      ...(index === 0 && { isClosed: true }),
    }));
  for (const exchange of [...SAMPLE_EXCHANGES, ...questions]) addExchange(backend, exchange);
}
