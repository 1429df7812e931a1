import { photoPicker } from '@/platform/media/photoPicker';
import type { PickedPhoto } from '@/platform/media/photoPickerContract';
import { randomUuid } from '@/platform/randomUuid';
import { signedInUserSignal } from '@/runtime/network/requestOwnership';
import { ObservableState } from '@/runtime/ObservableState';
import { type MobileEvents, trackMobileEvent } from '@/runtime/telemetry/trackMobileEvent';

import { isTransientMessageLoadFailure } from '../../loadFailures';
import { sendImage } from '../../messagesApi';
import type { UploadedAttachment } from '../../messageTypes';
import type { ThreadVisit } from '../ThreadVisit';
import type { ComposerDraft } from './ComposerDraft';
import {
  type ImageDraft,
  imageDraftOf,
  type PhotoProblem,
  problemOf,
  uploadImageDraft,
} from './imageDrafts';

const track = (stage: string, details: Omit<MobileEvents['message_image_upload'], 'stage'>) =>
  trackMobileEvent('message_image_upload', { stage, ...details });

const NOT_UPLOADED = 'PHOTO_NOT_UPLOADED';
const OUTCOME_UNKNOWN = 'MESSAGE_OUTCOME_UNKNOWN';

/**
 * The photos of the next message. They are sent together or not at all, and cannot be changed
 * meanwhile.
 */
export class PhotoOutbox {
  readonly state = new ObservableState<{ drafts: readonly ImageDraft[] }>({ drafts: [] });
  /** A message that the server may have received although no response arrived. */
  private unconfirmed: { content: string; caption: string; clientMessageId: string } | undefined;

  private readonly userSignal = signedInUserSignal();

  constructor(
    private readonly userId: string,
    private readonly visit: ThreadVisit,
    private readonly draft: ComposerDraft,
  ) {}

  /** How many more photos fit into the message. */
  room(): number {
    const most = this.visit.record.read().data?.config.maxImagesPerMessage ?? 0;
    return most - this.state.read().drafts.length;
  }

  /** Returns why a photo was rejected, if one was. */
  add(photos: readonly PickedPhoto[]): PhotoProblem | undefined {
    const config = this.visit.record.read().data?.config;
    if (!config || photos.length === 0 || this.isUploading()) return undefined;
    const { drafts } = this.state.read();
    const picked = photos.map(imageDraftOf);
    const refused = picked.filter((one) => problemOf(one, config));
    refused.forEach((one) => void photoPicker.discard(one));
    const added = picked.filter(
      (one) => !refused.includes(one) && !drafts.some(({ uri }) => uri === one.uri),
    );
    this.state.change({ drafts: [...drafts, ...added].slice(0, config.maxImagesPerMessage) });
    track('selected', { count: added.length });
    return refused[0] && problemOf(refused[0], config);
  }

  readonly remove = (uri: string): void => {
    if (this.isUploading()) return;
    this.state.change({ drafts: this.state.read().drafts.filter((one) => one.uri !== uri) });
    void photoPicker.discard({ uri });
  };

  /** Removes the photos once the conversation shows them as the user's own message. */
  readonly dropDelivered = (): void => {
    const { unconfirmed, userId } = this;
    const messages = this.visit.record.read().data?.messages ?? [];
    const isShown = messages.some(
      (one) => one.clientMessageId === unconfirmed?.clientMessageId && one.senderUserId === userId,
    );
    if (unconfirmed && isShown) this.finish(unconfirmed.caption);
  };

  /**
   * Sends the photos with the composer's text as the caption. Returns an error code if it fails.
   */
  async send(): Promise<string | undefined> {
    const { drafts } = this.state.read();
    const { text, sending } = this.draft.state.read();
    const threadId = this.visit.sendThread();
    if (!threadId || drafts.length === 0 || sending) return undefined;
    this.draft.state.change({ sending: true });
    this.mark('uploading', () => true);
    const attachments = await this.uploadAll(threadId, drafts);
    const error = attachments
      ? await this.createMessage(threadId, text.trim(), attachments)
      : NOT_UPLOADED;
    this.draft.state.change({ sending: false });
    // If the user has signed out meanwhile, there is nobody to show the error to.
    return this.userSignal.aborted ? undefined : error;
  }

  /** Called when the photos have arrived or can no longer be sent. */
  discardAll(): void {
    this.state.read().drafts.forEach((draft) => void photoPicker.discard(draft));
    this.state.change({ drafts: [] });
  }

  private async uploadAll(threadId: string, drafts: readonly ImageDraft[]) {
    const attachments: UploadedAttachment[] = [];
    for (const draft of drafts) {
      if (draft.uploaded?.threadId === threadId) {
        attachments.push(draft.uploaded.attachment);
        continue;
      }
      if (this.userSignal.aborted) return undefined;
      const upload = await uploadImageDraft(threadId, draft, this.userSignal);
      const isDraft = ({ uri }: ImageDraft) => uri === draft.uri;
      if (upload.ok) {
        attachments.push(upload.data);
        this.changeDrafts(isDraft, { uploaded: { threadId, attachment: upload.data } });
      } else {
        this.mark('failed', isDraft);
        track(upload.stage, { error_code: upload.error });
      }
    }
    if (attachments.length === drafts.length) return attachments;
    this.mark('selected', ({ status }) => status === 'uploading');
    track('partial_failure', { success_count: attachments.length, total_count: drafts.length });
    return undefined;
  }

  private async createMessage(
    threadId: string,
    caption: string,
    attachments: UploadedAttachment[],
  ) {
    const content = JSON.stringify([
      threadId,
      caption,
      this.state.read().drafts.map(({ uri }) => uri),
    ]);
    if (this.unconfirmed && this.unconfirmed.content !== content) {
      // The earlier message may have arrived. A changed message would then send the photos twice.
      if (!(await this.visit.load())) {
        this.mark('failed', () => true);
        return OUTCOME_UNKNOWN;
      }
      if (this.state.read().drafts.length === 0) return undefined;
      this.unconfirmed = undefined;
    }
    this.unconfirmed ??= { content, caption, clientMessageId: randomUuid() };
    const { clientMessageId } = this.unconfirmed;
    const result = await sendImage(threadId, clientMessageId, caption, attachments);
    // The message may have arrived over the live channel, even if the response was lost.
    if (this.state.read().drafts.length === 0) return undefined;
    if (!result.ok) {
      this.mark('failed', () => true);
      if (!isTransientMessageLoadFailure(result)) {
        // The server has rejected the message, so it does not exist, and its uploads may have been
        // deleted.
        this.unconfirmed = undefined;
        this.changeDrafts(() => true, { uploaded: undefined });
      }
      track('message_create_failed', { error_code: result.error });
      return result.error;
    }
    this.finish(caption);
    void this.visit.load();
    trackMobileEvent('message_send_success', {
      thread_type: this.visit.record.read().data?.thread.threadType,
      message_type: 'image',
      context_order: this.visit.state.read().selectedOrderId ?? 'general',
    });
    return undefined;
  }

  private finish(caption: string): void {
    this.unconfirmed = undefined;
    this.discardAll();
    void this.draft.clearIfEqual(caption);
  }

  private isUploading(): boolean {
    return this.state.read().drafts.some(({ status }) => status === 'uploading');
  }

  private mark(status: ImageDraft['status'], matches: (draft: ImageDraft) => boolean): void {
    this.changeDrafts(matches, { status });
  }

  private changeDrafts(
    matches: (draft: ImageDraft) => boolean,
    changes: Partial<ImageDraft>,
  ): void {
    const { drafts } = this.state.read();
    this.state.change({
      drafts: drafts.map((one) => (matches(one) ? { ...one, ...changes } : one)),
    });
  }
}
