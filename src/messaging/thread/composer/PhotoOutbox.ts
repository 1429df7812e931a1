import { photoPicker } from '@/platform/media/photoPicker';
import type { PickedPhoto } from '@/platform/media/photoPickerContract';
import { randomUuid } from '@/platform/randomUuid';
import { isNetworkError } from '@/runtime/network/networkFailure';
import { signedInUserSignal } from '@/runtime/network/requestOwnership';
import { ObservableState } from '@/runtime/ObservableState';
import { type MobileEvents, trackMobileEvent } from '@/runtime/telemetry/trackMobileEvent';

import { isTransientMessageLoadFailure } from '../../loadFailures';
import { sendImage } from '../../messagesApi';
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
export const OUTCOME_UNKNOWN = 'MESSAGE_OUTCOME_UNKNOWN';

interface PhotoMessage {
  threadId: string;
  caption: string;
  uris: string[];
}

/**
 * The photos of the next message. They are sent together or not at all, and cannot be changed
 * meanwhile.
 */
export class PhotoOutbox {
  readonly state = new ObservableState<{ drafts: readonly ImageDraft[] }>({ drafts: [] });
  /** A message that the server may have received although no response arrived. */
  private unconfirmed: { message: PhotoMessage; clientMessageId: string } | undefined;
  /** The caption of the message that is being sent. */
  private caption = '';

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
    if (unconfirmed && isShown) this.finish(unconfirmed.message);
  };

  /**
   * Sends the photos with the composer's text as the caption. Returns an error code if it fails.
   */
  async send(): Promise<string | undefined> {
    const { drafts } = this.state.read();
    const { text, sending } = this.draft.state.read();
    const threadId = this.visit.sendThread();
    if (!threadId || drafts.length === 0 || sending) return undefined;
    this.caption = text.trim();
    this.visit.showEnd();
    this.draft.state.change({ sending: true });
    this.mark('uploading', () => true);
    const error = (await this.uploadAll(threadId, drafts))
      ? await this.createMessage(threadId)
      : NOT_UPLOADED;
    this.draft.state.change({ sending: false });
    // If the user has signed out meanwhile, there is nobody to show the error to.
    return this.userSignal.aborted ? undefined : error;
  }

  /** Called when the photos can no longer be sent. */
  discardAll(): void {
    this.discard(() => true);
  }

  private discard(matches: (draft: ImageDraft) => boolean): void {
    const { drafts } = this.state.read();
    drafts.filter(matches).forEach((draft) => void photoPicker.discard(draft));
    this.state.change({ drafts: drafts.filter((draft) => !matches(draft)) });
  }

  /** Returns whether all photos have been uploaded. */
  private async uploadAll(threadId: string, drafts: readonly ImageDraft[]): Promise<boolean> {
    let count = 0;
    for (const draft of drafts) {
      if (draft.uploaded?.threadId === threadId) {
        count += 1;
        continue;
      }
      if (this.userSignal.aborted) return false;
      const upload = await uploadImageDraft(threadId, draft, this.userSignal);
      const isDraft = ({ uri }: ImageDraft) => uri === draft.uri;
      if (upload.ok) {
        count += 1;
        this.changeDrafts(isDraft, { uploaded: { threadId, attachment: upload.data } });
      } else {
        this.mark('failed', isDraft);
        track(upload.stage, { error_code: upload.error });
      }
    }
    if (count === drafts.length) return true;
    this.mark('selected', ({ status }) => status === 'uploading');
    track('partial_failure', { success_count: count, total_count: drafts.length });
    return false;
  }

  private async createMessage(threadId: string) {
    const current = (): PhotoMessage => {
      const uris = this.state.read().drafts.map(({ uri }) => uri);
      return { threadId, caption: this.caption, uris };
    };
    const earlier = this.unconfirmed?.message;
    if (earlier && JSON.stringify(earlier) !== JSON.stringify(current())) {
      // The earlier message may have arrived. A changed message would then send the photos twice.
      if (!(await this.visit.load())) {
        this.mark('failed', () => true);
        return OUTCOME_UNKNOWN;
      }
      this.unconfirmed = undefined;
    }
    // If the earlier message has arrived, only the photos that were picked after it are left.
    const { drafts } = this.state.read();
    if (drafts.length === 0) return undefined;
    const message = current();
    this.unconfirmed ??= { message, clientMessageId: randomUuid() };
    const { clientMessageId } = this.unconfirmed;
    const attachments = drafts.flatMap(({ uploaded }) => uploaded?.attachment ?? []);
    const result = await sendImage(threadId, clientMessageId, message.caption, attachments);
    const isUnclear =
      !result.ok &&
      (isNetworkError(result.error, 'invalid_response') || isTransientMessageLoadFailure(result));
    const isDelivered = isUnclear ? await this.visit.isDelivered(clientMessageId) : result.ok;
    // The message may have arrived over the live channel, even if the response was lost.
    if (this.state.read().drafts.length === 0) return undefined;
    if (!result.ok && !isDelivered) {
      this.mark('failed', () => true);
      if (!isUnclear) {
        // The server has rejected the message, so it does not exist, and its uploads may have been
        // deleted.
        this.unconfirmed = undefined;
        this.changeDrafts(() => true, { uploaded: undefined });
      }
      track('message_create_failed', { error_code: result.error });
      return isDelivered === undefined ? OUTCOME_UNKNOWN : result.error;
    }
    this.finish(message);
    void this.visit.load();
    trackMobileEvent('message_send_success', {
      thread_type: this.visit.record.read().data?.thread.threadType,
      message_type: 'image',
      context_order: this.visit.state.read().selectedOrderId ?? 'general',
    });
    return undefined;
  }

  /** Removes the message's photos, but not those that were picked after it. */
  private finish({ caption, uris }: PhotoMessage): void {
    this.unconfirmed = undefined;
    this.discard(({ uri }) => uris.includes(uri));
    // Photos that are sent after it must not repeat its caption.
    if (this.caption === caption) this.caption = '';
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
