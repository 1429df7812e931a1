/*
 * Joins the parts of the coach profile studio around one stored record. The editor, photos and
 * media actions all receive that record, and a newer version of it is passed on to the editor. The
 * preview is requested for the stored record, so showPreview needs a loaded profile and a form
 * without unsaved edits.
 */
import { ObservableState } from '@/runtime/ObservableState';
import { trackMobileEvent } from '@/runtime/telemetry/trackMobileEvent';

import { mediaActions } from '../media/mediaActions';
import { photoUploads } from '../media/photoUploads';
import type { UiServices } from '../useUiServices';
import { isUnsaved, profileEditor } from './profileEditor';
import { type CoachPreviewRecord, fetchCoachPreview } from './profileService';
import { studioRecord } from './studioRecord';

export type ProfileStudio = ReturnType<typeof profileStudio>;

/** One visit to the studio, with the state of its form, photos and preview. */
export function profileStudio(ui: UiServices) {
  // The callback uses `editor` before its declaration, so it must not run until the next line has
  // finished.
  const stored = studioRecord((record) => editor.applyLoaded(record));
  const editor = profileEditor(ui, stored);
  const photos = photoUploads(ui, stored);
  const media = mediaActions(ui, stored, editor);
  const preview = new ObservableState<{ coach: CoachPreviewRecord | undefined; open: boolean }>({
    coach: undefined,
    open: false,
  });

  let hasOpened = false;

  async function load() {
    await stored.load();
    // A failed first load leaves the flag unset, so a later successful load still takes the
    // interrupted pick, but at most once.
    if (hasOpened || !stored.profile()) return;
    hasOpened = true;
    await photos.takeInterruptedPick();
  }

  async function showPreview() {
    const record = stored.profile();
    if (!record) return;
    if (isUnsaved(editor.state.read())) {
      return ui.show(ui.t('coachLaunch.saveBeforePreview'), 'error');
    }
    const result = await fetchCoachPreview(record);
    if (!result.ok) return ui.show(ui.t('coachLaunch.previewLoadFailed'), 'error');
    preview.change({ coach: result.data, open: true });
    trackMobileEvent('coach_profile_preview');
  }

  return { editor, stored, photos, media, preview, load, showPreview };
}
