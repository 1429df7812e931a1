import type { InThreeLanguages } from '../core/languages';
import { records } from '../core/state';
import { PHOTO_TYPES } from '../core/storedFile';

export interface Attachment {
  /** In the file storage. */
  storagePath: string;
  fileName: string;
  fileSize: number;
  mimeType: string;
  /** Our team holds it back. */
  isUnderReview?: boolean;
}

export interface ChatMessage {
  id: string;
  threadId: string;
  /** None for what the product itself says. */
  senderId: string | null;
  clientMessageId: string | null;
  content: string | InThreeLanguages;
  attachments: Attachment[];
  createdAt: number;
  readAt?: number;
  recalledAt?: number;
}

/** What our team is asked to look at. */
interface SafetyCase {
  kind: 'report' | 'appeal';
  accountId: string;
  threadId: string;
  reasonCode: string;
  /** The reported message's id, or the refused text. */
  subject: string;
}

export const MESSAGE_LIMITS = {
  maxTextLength: 1000,
  maxImagesPerMessage: 4,
  maxImageBytes: 5 * 1024 * 1024,
  allowedImageMimeTypes: PHOTO_TYPES,
};

/** The oldest first within each conversation. */
export const messages = records<ChatMessage[]>(() => []);

/** Announced photos by their id; only a finalized one can be sent. */
export const messageUploads = records(
  () => new Map<string, Attachment & { accountId: string; threadId: string; isFinal: boolean }>(),
);

/** Each entry is a `choiceKey`: who has put the conversation with whom away. */
export const archivedConversations = records(() => new Set<string>());
export const blockedPeople = records(() => new Set<string>());
export const choiceKey = (accountId: string, otherId: string) => `${accountId} ${otherId}`;

export const safetyCases = records<SafetyCase[]>(() => []);
