/*
 * Takes in texts and photos and stores them as messages. Both message routes end in send, which
 * holds the shared rules for retries, closed threads, length and risky content. A photo first
 * passes through presign, the upload itself and finalize, which share one upload record. Only a
 * record marked as final can be attached to a message.
 */
import { randomUUID } from 'node:crypto';

import { recordsOf } from '../../../src/domain/fields';
import type { AddRoutes, Backend } from '../../backendContext';
import { text } from '../../core/json';
import { refusal } from '../../core/Refusal';
import type { State } from '../../core/State';
import { type Attachment, MESSAGE_LIMITS, messageUploads } from '../../data/messages';
import { jsonBody } from '../../hosted/call';
import { canSend, type Conversation } from '../../rules/conversations';
import { isRisky, postMessage } from '../../rules/messages';
import { respond } from '../responses';
import { requestedConversation, THREAD } from './threadRequests';

function checkOpen(state: State, conversation: Conversation): void {
  if (!canSend(state, conversation)) throw refusal(409, 'THREAD_CLOSED');
}

function checkPhoto(mimeType: string, fileSize: number): void {
  const { allowedImageMimeTypes, maxImageBytes } = MESSAGE_LIMITS;
  if (!allowedImageMimeTypes.includes(mimeType)) throw refusal(415, 'ATTACHMENT_TYPE_INVALID');
  // Written as a negation to refuse NaN too. A missing size becomes NaN, and "NaN > maxImageBytes"
  // would be false and let it through.
  if (!(fileSize <= maxImageBytes)) throw refusal(413, 'ATTACHMENT_TOO_LARGE');
}

/**
 * Copies just these four fields, so the account, the thread and the final mark of an upload stay
 * out of messages and responses.
 */
const attachmentOf = ({ storagePath, fileName, fileSize, mimeType }: Attachment): Attachment => ({
  storagePath,
  fileName,
  fileSize,
  mimeType,
});

/** The photos that the viewer has uploaded for this thread. */
function ownUploads(state: State, { viewerId, thread }: Conversation) {
  // Both conditions are needed: a photo can be used neither by the other person nor in another
  // thread.
  return [...messageUploads(state)]
    .filter(([, { accountId, threadId }]) => accountId === viewerId && threadId === thread.id)
    .map(([id, upload]) => ({ id, upload }));
}

interface Sent {
  clientMessageId: string;
  content: string;
  attachments: Attachment[];
}

function send(backend: Backend, conversation: Conversation, sent: Sent): Response {
  const { viewerId: senderId, thread, messages } = conversation;
  const { clientMessageId, content, attachments } = sent;
  if (!clientMessageId) throw refusal(400, 'CLIENT_MESSAGE_ID_REQUIRED');
  // A retry with the same client id gets the id of the stored message. This comes before the other
  // checks, so a retry still succeeds if the thread was closed after the first attempt.
  const known = messages.find(
    (message) => message.senderId === senderId && message.clientMessageId === clientMessageId,
  );
  if (known) return respond({ messageId: known.id });
  checkOpen(backend.state, conversation);
  // A photo needs no caption, so only a message with neither text nor photo is empty.
  if (!content && attachments.length === 0) throw refusal(400, 'MESSAGE_EMPTY');
  if (content.length > MESSAGE_LIMITS.maxTextLength) throw refusal(400, 'MESSAGE_TOO_LONG');
  if (isRisky(content)) throw refusal(422, 'MESSAGE_RISK_BLOCKED');
  return respond({ messageId: postMessage(backend, thread, { senderId, ...sent }).id });
}

/**
 * Sends texts and photos. The app requests an upload URL for each photo, uploads it, and finalizes
 * it before it sends the message.
 */
export const sending: AddRoutes = (backend) => {
  const { web, state, files } = backend;

  web.post(`${THREAD}/messages/text`, async (call) => {
    const body = await jsonBody(call);
    // The body is read before the conversation is looked up. No await then lies between the lookup
    // and the storing, so two retries at the same time cannot both miss the known message.
    return send(backend, requestedConversation(state, call), {
      clientMessageId: text(body.clientMessageId),
      content: text(body.content).trim(),
      attachments: [],
    });
  });

  web.post(`${THREAD}/attachments/presign`, async (call) => {
    const body = await jsonBody(call);
    const conversation = requestedConversation(state, call);
    const { viewerId: accountId, thread } = conversation;
    const photo = {
      fileName: text(body.fileName),
      fileSize: Number(body.fileSize),
      mimeType: text(body.mimeType),
    };
    // Open state, type and size are checked before anything is recorded, so a refused request
    // leaves no upload behind.
    checkOpen(state, conversation);
    checkPhoto(photo.mimeType, photo.fileSize);
    const uploadId = randomUUID();
    // The path consists of ids only. The file name from the app is kept as a field and cannot
    // affect where the file is stored.
    const storagePath = `message-attachments/${thread.id}/${uploadId}`;
    const upload = { ...photo, storagePath, accountId, threadId: thread.id, isFinal: false };
    messageUploads(state).set(uploadId, upload);
    // Uses the origin of the request, so the app uploads to the same host that it has just
    // reached.
    const signedUrl = new URL(call.req.url).origin + files.uploadPath(storagePath);
    return respond({ uploadId, signedUrl });
  });

  web.post(`${THREAD}/attachments/:uploadId/finalize`, (call) => {
    const uploads = ownUploads(state, requestedConversation(state, call));
    const upload = uploads.find(({ id }) => id === call.req.param('uploadId'))?.upload;
    if (!upload) throw refusal(404, 'ATTACHMENT_NOT_FOUND');
    const file = files.get(upload.storagePath);
    // The record exists since presign, but the file only after the upload, so this case is a 409
    // and not a 404.
    if (!file) throw refusal(409, 'ATTACHMENT_NOT_UPLOADED');
    // Check the uploaded file, because it may differ from what the app announced.
    checkPhoto(file.type, file.bytes.length);
    // Changes the stored record itself, so the message later carries the measured type and size
    // and not the announced ones.
    Object.assign(upload, { mimeType: file.type, fileSize: file.bytes.length, isFinal: true });
    return respond(attachmentOf(upload));
  });

  web.post(`${THREAD}/messages/image`, async (call) => {
    const body = await jsonBody(call);
    const conversation = requestedConversation(state, call);
    const uploads = ownUploads(state, conversation).map(({ upload }) => upload);
    // Only the storage path is taken from the request. The name, type and size come from the
    // record, so the app cannot change them when it sends.
    const attachments = recordsOf(body.attachments).map(({ storagePath }) => {
      const upload = uploads.find((one) => one.isFinal && one.storagePath === storagePath);
      if (!upload) throw refusal(400, 'ATTACHMENT_INVALID');
      return attachmentOf(upload);
    });
    // Without the check for zero, a request with just a caption would pass send as a plain text.
    if (attachments.length === 0 || attachments.length > MESSAGE_LIMITS.maxImagesPerMessage) {
      throw refusal(400, 'ATTACHMENT_COUNT_INVALID');
    }
    return send(backend, conversation, {
      clientMessageId: text(body.clientMessageId),
      content: text(body.caption).trim(),
      attachments,
    });
  });
};
