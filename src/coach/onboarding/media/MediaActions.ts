/*
 * Saves changes to a profile's avatar, gallery and intro video link, and tells the coach how they
 * went. Avatar choices, moves and deletions go through `sendOnNewest` with a check from the studio
 * record, while the link is checked by the server and written back to the form's editor. The state
 * holds what is in progress, which the screens show and which keeps a second avatar choice or link
 * check from starting.
 */
import type { ApiResult } from '@/runtime/network/apiClient';
import { ObservableState } from '@/runtime/ObservableState';
import { trackMobileEvent } from '@/runtime/telemetry/trackMobileEvent';

import { sendOnNewest } from '../../sendOnNewest';
import { coachUploadErrorMessage } from '../coachUploadErrorMessage';
import type { CoachProfileEditor } from '../studio/CoachProfileEditor';
import type { StudioRecord } from '../studio/StudioRecord';
import type { UiServices } from '../useUiServices';
import { confirmDeletion } from './confirmDeletion';
import { extractSharedVideoUrl } from './extractSharedVideoUrl';
import {
  deleteCoachMedia,
  linkRefusalText,
  reorderCoachMedia,
  selectCoachSystemAvatar,
  validateCoachIntroVideoUrl,
} from './mediaApi';
import { isPhoto, photoOrderAfterMove } from './mediaItems';

/** The changes to a profile's media. They are saved immediately, independently of the form. */
export class MediaActions {
  readonly state = new ObservableState<{
    pendingAvatar: string | undefined;
    checkingLink: boolean;
  }>({ pendingAvatar: undefined, checkingLink: false });

  constructor(
    private readonly ui: UiServices,
    private readonly stored: StudioRecord,
    private readonly editor: CoachProfileEditor,
  ) {}

  /** Returns true if the avatar was saved. */
  async chooseSystemAvatar(id: string): Promise<boolean> {
    const { t, show } = this.ui;
    if (this.state.read().pendingAvatar) return false;
    this.state.change({ pendingAvatar: id });
    const send = () => selectCoachSystemAvatar(id);
    const result = await sendOnNewest(send, this.stored.checkNewestFor());
    if (result.ok) {
      // The answer may lack a URL. The stored avatar then stays as it is, although the choice
      // still counts as saved.
      if (result.data?.publicUrl) this.stored.setAvatarUrl(result.data.publicUrl);
      trackMobileEvent('coach_asset_upload', { asset_type: 'system_avatar', success: true });
      show(t('coachLaunch.systemAvatarSelected'), 'success');
    } else {
      show(t('coachLaunch.systemAvatarSaveFailed'), 'error');
    }
    this.state.change({ pendingAvatar: undefined });
    return result.ok;
  }

  async moveGallery(id: string, step: -1 | 1): Promise<void> {
    // Without a new order there is nothing to send, so the move ends silently.
    const order = photoOrderAfterMove(this.stored.media(), id, step);
    const currentOrder = () =>
      this.stored
        .media()
        .filter(isPhoto)
        .map((photo) => photo.id);
    // Arrays are compared by their joined ids: after moving `b` before `a`, both sides read `b,a`.
    // `currentOrder` reads the record at each call, so it sees media that were loaded after the
    // move began.
    const isInOrder = () => `${currentOrder()}` === `${order}`;
    if (order) await this.change(() => reorderCoachMedia(order), isInOrder);
  }

  async deleteMedia(id: string): Promise<void> {
    const isGone = () => !this.stored.media().some((item) => item.id === id);
    if (await confirmDeletion(this.ui)) await this.change(() => deleteCoachMedia(id), isGone);
  }

  async validateIntroVideo(): Promise<void> {
    const { editor } = this;
    const { t, show } = this.ui;
    if (this.state.read().checkingLink) return;
    const typed = editor.state.read().link;
    const link = extractSharedVideoUrl(typed);
    if (!link) {
      const fault = typed.trim() ? 'introVideoUrlInvalid' : 'introVideoUrlRequired';
      return show(t(`coachLaunch.${fault}`), 'error');
    }
    // The field must hold the extracted link before the check starts. If it kept a whole shared
    // message, the comparison below would take that for an edit and drop the result.
    editor.setLink(link);
    this.state.change({ checkingLink: true });
    const result = await validateCoachIntroVideoUrl(link);
    this.state.change({ checkingLink: false });
    // If the link was edited in the meantime, the result does not apply to it.
    if (editor.state.read().link !== link) return;
    if (!result.ok) {
      const refusal = linkRefusalText(result.error);
      return show(t(refusal ?? 'coachLaunch.introVideoValidationFailed'), 'error');
    }
    editor.setLink(result.data.normalizedUrl);
    show(t('coachLaunch.introVideoValidated'), 'success');
  }

  private async change(send: () => Promise<ApiResult<void>>, isMade: () => boolean): Promise<void> {
    // `isMade` tells from the stored media whether the wanted change is already there. Success
    // shows no message here; just a failure does.
    const result = await sendOnNewest(send, this.stored.checkNewestFor(isMade));
    if (!result.ok) this.ui.show(coachUploadErrorMessage(result.error, this.ui.t), 'error');
  }
}
