/*
 * Holds the routes for archiving, blocking, reporting and appealing. Archiving and blocking are
 * both membership of a key in a set, changed through setChoice. Reports and appeals go into one
 * shared list of safety cases, told apart by their kind.
 */
import type { AddRoutes } from '../../backendContext';
import { text } from '../../core/json';
import { refusal } from '../../core/Refusal';
import { archivedConversations, blockedPeople, choiceKey, safetyCases } from '../../data/messages';
import { type Call, jsonBody, requireAccount } from '../../hosted/call';
import { conversationForViewer } from '../../rules/conversations';
import { emitThreadChange } from '../../rules/threads';
import { respond } from '../responses';
import { requestedConversation, ROOT, THREAD } from './threadRequests';

const REPORT_REASONS = ['spam', 'external_payment', 'safety_threat', 'inappropriate_content'];

/** Archives and blocks conversations, and accepts reports and appeals for the support team. */
export const safety: AddRoutes = (backend) => {
  const { web, state } = backend;

  function setChoice(call: Call, choices: Set<string>, isChosen: boolean): Response {
    const { viewerId, otherId, thread } = requestedConversation(state, call);
    // The key goes from the viewer to the other person, so each side has a choice of its own. It
    // names people and not a thread, so it covers all threads between the two.
    if (isChosen) choices.add(choiceKey(viewerId, otherId));
    else choices.delete(choiceKey(viewerId, otherId));
    // Emitted even if the set stays the same, as when someone unblocks a person they had not
    // blocked.
    emitThreadChange(backend, thread);
    return respond();
  }

  web.patch(`${THREAD}/preferences`, async (call) => {
    // Only a literal true archives. A missing value or the text "true" takes the conversation out
    // of the archive.
    const { archived } = await jsonBody(call);
    return setChoice(call, archivedConversations(state), archived === true);
  });
  web.post(`${THREAD}/block`, (call) => setChoice(call, blockedPeople(state), true));
  web.post(`${THREAD}/unblock`, (call) => setChoice(call, blockedPeople(state), false));

  web.post(`${THREAD}/report`, async (call) => {
    const body = await jsonBody(call);
    const { viewerId: accountId, thread, messages } = requestedConversation(state, call);
    const [reasonCode, subject] = [text(body.reasonCode), text(body.messageId)];
    if (!REPORT_REASONS.includes(reasonCode)) throw refusal(400, 'REASON_INVALID');
    // The message is optional in a report, but one that is named must be part of this
    // conversation.
    if (subject && !messages.some(({ id }) => id === subject))
      throw refusal(404, 'MESSAGE_NOT_FOUND');
    safetyCases(state).push({
      kind: 'report',
      accountId,
      threadId: thread.id,
      reasonCode,
      subject,
    });
    return respond();
  });

  web.post(`${ROOT}/appeals`, async (call) => {
    const accountId = requireAccount(call).id;
    const body = await jsonBody(call);
    // The path has no thread id, so it comes from the body and gets the same check for the viewer.
    const { thread } = conversationForViewer(state, accountId, body.threadId);
    const [reasonCode, subject] = [text(body.reasonCode), text(body.content)];
    // In an appeal the subject holds the written explanation, while in a report it holds a message
    // id.
    if (reasonCode !== 'false_positive' || !subject) throw refusal(400, 'APPEAL_INVALID');
    safetyCases(state).push({
      kind: 'appeal',
      accountId,
      threadId: thread.id,
      reasonCode,
      subject,
    });
    return respond();
  });
};
