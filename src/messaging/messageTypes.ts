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
/** The viewer's role in one thread, which can differ from the role of their account. */
export type ThreadRole = 'student' | 'coach';

export interface Counterpart {
  userId: string;
  /** Empty or "—" for a person without a name. */
  displayName: string;
  avatarUrl: string;
}

/** A row of the inbox: the conversation with one person, in one role of the viewer. */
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

/** The result of a catch-up, which is shared with the other listeners of its group. */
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

/** A booking that the conversation is about. */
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
  /** Null if the picture may not be shown. */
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
  /** Only set on messages that the server has not confirmed. */
  localStatus?: DeliveryStatus | undefined;
  errorCode?: string | undefined;
}

/** One page of a conversation, with the messages of all its threads. */
export interface MessageThreadPage {
  thread: MessageThread;
  messages: ThreadMessage[];
  /** Where the next older page begins. */
  nextBefore: string | null;
  /** All threads of the conversation, including the requested one. */
  relatedThreadIds: string[];
  generalThreadId: string | null;
  /** Older servers return only `orderContext`, which is then the only entry. */
  orderContexts: MessageOrderContext[];
  /** The booking of the requested thread. */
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

/** A text message that the server has not confirmed. */
export interface PendingMessage {
  /**
   * The thread that the text was written for. The conversation may later be opened by another one.
   */
  threadId: string;
  /** The same for every attempt, so that the text arrives only once. */
  clientMessageId: string;
  content: string;
  createdAt: string;
  attempts: 1;
  /** The state of its last attempt. */
  status: DeliveryStatus;
}
