export const THREAD_FILTERS = [
  'all',
  'unread',
  'needs_reply',
  'order',
  'consultation',
  'support',
] as const;

export type ThreadFilter = (typeof THREAD_FILTERS)[number];
export type ThreadType = 'consultation' | 'order_chat' | 'support';
export type ThreadStatus = 'active' | 'muted' | 'closed' | 'archived';
/** The viewer's side in a thread, which is not the role of the account. */
export type ThreadRole = 'student' | 'coach';

export interface Counterpart {
  userId: string;
  /** Empty or "—" for somebody without a name. */
  displayName: string;
  avatarUrl: string;
}

/** A row of the inbox: one counterpart, seen from one role of the viewer. */
export interface MessageThreadSummary {
  id: string;
  threadType: ThreadType;
  viewerRole: ThreadRole;
  counterpart: Counterpart;
  lastMessageAt: string | null;
  /** The last message's text, or a key such as "message.image". */
  lastMessagePreview: string;
  unread: boolean;
  needsReply: boolean;
  priority: 'high' | 'normal';
  activeOrderCount: number;
  relatedOrderCount: number;
}

export interface MessageThreadListPage {
  items: MessageThreadSummary[];
  nextCursor: string | null;
  /** All unread messages of the viewer, whatever the filter. */
  unreadCount: number;
}

/** What a catch-up of the list hands to the others who listen. */
export interface MessagesCatchUpSnapshot {
  messagesUnread: number;
}

export interface MessageThread {
  id: string;
  threadType: ThreadType;
  viewerRole: ThreadRole;
  status: ThreadStatus;
  counterpart: Counterpart;
}

export interface MessageThreadConfig {
  maxTextLength: number;
  maxImagesPerMessage: number;
  maxImageBytes: number;
  allowedImageMimeTypes: string[];
  features: { realtime: boolean; quickReplies: boolean; imageMessages: boolean };
}

/** A booking of the conversation. */
export interface MessageOrderContext {
  orderId: string;
  /** The booking's own thread. */
  threadId: string;
  orderNo: string | null;
  status: string;
  startAt: string | null;
  endAt: string | null;
  resort: { name_en: string; timezone: string | null };
}

export interface MessageAttachment {
  id: string;
  /** Missing when the picture may not be shown. */
  url: string | null;
  fileName: string;
  unavailableReason: string | null;
}

export type DeliveryStatus = 'sending' | 'queued' | 'failed';

export interface ThreadMessage {
  id: string;
  threadId: string;
  senderUserId: string;
  clientMessageId: string | null;
  messageType: string;
  content: string;
  riskCheckStatus: string;
  isSystemMessage: boolean;
  readAt: string | null;
  editedAt: string | null;
  recalledAt: string | null;
  createdAt: string;
  attachments: MessageAttachment[];
  contextOrderId: string | null;
  /** Only on a message that the server is not known to have. */
  localStatus?: DeliveryStatus | undefined;
  errorCode?: string | undefined;
}

/** The newest or an older part of a conversation: the messages of all its threads together. */
export interface MessageThreadPage {
  thread: MessageThread;
  messages: ThreadMessage[];
  /** Where the next older page begins. */
  nextBefore: string | null;
  /** All threads of the conversation, the one that was asked for among them. */
  relatedThreadIds: string[];
  generalThreadId: string | null;
  /** Older servers name only `orderContext`; it is then the one entry here. */
  orderContexts: MessageOrderContext[];
  /** The booking of the thread that was asked for. */
  orderContext: MessageOrderContext | null;
  config: MessageThreadConfig;
  permissions: { canSend: boolean };
}

export interface UploadedAttachment {
  storagePath: string;
  fileName: string;
  fileSize: number;
  mimeType: string;
}

export interface QuickReplyTemplate {
  id: string;
  title: string;
  body: string;
}

/** A text that the server is not known to have. */
export interface PendingMessage {
  /** Where it was written for, whichever thread the conversation is opened by later. */
  threadId: string;
  /** The same for every attempt, so that the text arrives once. */
  clientMessageId: string;
  content: string;
  createdAt: string;
  attempts: 1;
  /** What became of its last attempt. */
  status: DeliveryStatus;
}
