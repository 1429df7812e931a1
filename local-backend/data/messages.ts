import type { InThreeLanguages } from '../core/languages';
import { records } from '../core/State';
import { PHOTO_TYPES } from '../core/storedFile';

export interface Attachment {
  storagePath: string;
  fileName: string;
  fileSize: number;
  mimeType: string;
  /** Hidden until the support team has checked it. */
  isUnderReview?: boolean;
}

export interface ChatMessage {
  id: string;
  threadId: string;
  /** Missing for system messages. */
  senderId: string | null;
  clientMessageId: string | null;
  content: string | InThreeLanguages;
  attachments: Attachment[];
  createdAt: number;
  readAt?: number;
  recalledAt?: number;
}

/** A report or an appeal for the support team. */
interface SafetyCase {
  kind: 'report' | 'appeal';
  accountId: string;
  threadId: string;
  reasonCode: string;
  /** The id of the reported message, or the text that was blocked. */
  subject: string;
}

export const MESSAGE_LIMITS = {
  maxTextLength: 1000,
  maxImagesPerMessage: 4,
  maxImageBytes: 5 * 1024 * 1024,
  allowedImageMimeTypes: PHOTO_TYPES,
};

/** Oldest first within each conversation. */
export const messages = records<ChatMessage[]>(() => []);

/** Photos for which an upload URL was requested, by id. Only finalized ones can be sent. */
export const messageUploads = records(
  () => new Map<string, Attachment & { accountId: string; threadId: string; isFinal: boolean }>(),
);

/** Each entry is a `choiceKey`: the account that archived a conversation, and the other person. */
export const archivedConversations = records(() => new Set<string>());
export const blockedPeople = records(() => new Set<string>());
export const choiceKey = (accountId: string, otherId: string) => `${accountId} ${otherId}`;

export const safetyCases = records<SafetyCase[]>(() => []);
