/*
 * Carries out the changes to stored media: choosing a system avatar, moving or deleting an item,
 * and checking the intro video link. The first three go through `sendOnNewest` with a check from
 * the studio record, while the link check only reads and writes the editor's field. Failures end
 * in a message to the user instead of an exception for the error results handled here. The shared
 * `state` shows which avatar is being saved and whether a link is being checked, and also blocks a
 * second start of either.
 */
import type { ApiResult } from '@/runtime/network/apiClient';
import { ObservableState } from '@/runtime/ObservableState';
import { trackMobileEvent } from '@/runtime/telemetry/trackMobileEvent';

import { sendOnNewest } from '../../sendOnNewest';
import { coachUploadErrorMessage } from '../coachUploadErrorMessage';
import type { ProfileEditor } from '../studio/profileEditor';
import type { StudioRecord } from '../studio/studioRecord';
import type { UiServices } from '../useUiServices';
import { extractSharedVideoUrl } from './extractSharedVideoUrl';
import { isPhoto, photoOrderAfterMove } from './mediaItems';
import {
  deleteCoachMedia,
  linkRefusalText,
  reorderCoachMedia,
  selectCoachSystemAvatar,
  validateCoachIntroVideoUrl,
} from './mediaService';

export type MediaActions = ReturnType<typeof mediaActions>;

/** The changes to a profile's media. They are saved immediately, independently of the form. */
export function mediaActions(
  { t, show, ask }: UiServices,
  stored: StudioRecord,
  editor: ProfileEditor,
) {
  const state = new ObservableState<{ pendingAvatar: string | undefined; checkingLink: boolean }>({
    pendingAvatar: undefined,
    checkingLink: false,
  });

  // `isMade` tells from the stored media whether the wanted change is already there. It is a
  // function because the media must be read when the check runs, not when the request is built.
  async function change(send: () => Promise<ApiResult<void>>, isMade: () => boolean) {
    const result = await sendOnNewest(send, stored.checkNewestFor(isMade));
    if (!result.ok) show(coachUploadErrorMessage(result.error, t), 'error');
  }

  return {
    state,

    /** Returns true if the avatar was saved. */
    async chooseSystemAvatar(id: string): Promise<boolean> {
      // Only one avatar is saved at a time. A second choice during a save returns false without a
      // request or a message.
      if (state.read().pendingAvatar) return false;
      state.change({ pendingAvatar: id });
      const result = await sendOnNewest(() => selectCoachSystemAvatar(id), stored.checkNewestFor());
      if (result.ok) {
        // The stored avatar is replaced only if the response brought a URL; the success message
        // appears either way.
        if (result.data?.publicUrl) stored.setAvatarUrl(result.data.publicUrl);
        trackMobileEvent('coach_asset_upload', { asset_type: 'system_avatar', success: true });
        show(t('coachLaunch.systemAvatarSelected'), 'success');
      } else {
        show(t('coachLaunch.systemAvatarSaveFailed'), 'error');
      }
      // Must run after success and failure alike, because a leftover id would make each later
      // choice return false at the top.
      state.change({ pendingAvatar: undefined });
      return result.ok;
    },

    async moveGallery(id: string, step: -1 | 1) {
      const order = photoOrderAfterMove(stored.media(), id, step);
      // Compares the ids as joined text: the order ['2', '1', '4'] becomes '2,1,4' on both sides.
      // Other media are filtered out, because `order` holds photos only.
      const isInOrder = () =>
        `${stored
          .media()
          .filter(isPhoto)
          .map((photo) => photo.id)}` === `${order}`;
      // `order` is undefined for the first photo moved back, the last one moved forward or an
      // unknown id, and then nothing is sent.
      if (order) await change(() => reorderCoachMedia(order), isInOrder);
    },

    async deleteMedia(id: string) {
      const confirmed = await ask({
        title: t('coachLaunch.deleteMediaTitle'),
        message: t('coachLaunch.deleteMediaBody'),
        cancelLabel: t('common.cancel'),
        actions: [{ label: t('coachLaunch.deleteMedia'), value: 'yes', style: 'destructive' }],
      });
      const isGone = () => !stored.media().some((item) => item.id === id);
      if (confirmed) await change(() => deleteCoachMedia(id), isGone);
    },

    async validateIntroVideo() {
      if (state.read().checkingLink) return;
      const typed = editor.state.read().link;
      const link = extractSharedVideoUrl(typed);
      if (!link) {
        // Tells an empty field from text without a link: '  ' asks for a link, while 'youtu.be/a'
        // counts as invalid because it has no http or https prefix.
        const fault = typed.trim() ? 'introVideoUrlInvalid' : 'introVideoUrlRequired';
        return show(t(`coachLaunch.${fault}`), 'error');
      }
      // Puts the bare link into the field before the request. The comparison after the response
      // needs this: if the field still held the surrounding text, it would differ from `link` and
      // the result would be dropped.
      editor.setLink(link);
      state.change({ checkingLink: true });
      const result = await validateCoachIntroVideoUrl(link);
      // Cleared before the early returns below, so that a dropped or rejected result does not
      // block the next check.
      state.change({ checkingLink: false });
      // If the link was edited in the meantime, the result does not apply to it.
      if (editor.state.read().link !== link) return;
      if (!result.ok) {
        const refusal = linkRefusalText(result.error);
        return show(t(refusal ?? 'coachLaunch.introVideoValidationFailed'), 'error');
      }
      editor.setLink(result.data.normalizedUrl);
      show(t('coachLaunch.introVideoValidated'), 'success');
    },
  };
}
