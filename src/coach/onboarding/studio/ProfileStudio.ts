import { ObservableState } from '@/runtime/ObservableState';
import { trackMobileEvent } from '@/runtime/telemetry/trackMobileEvent';

import { MediaActions } from '../media/MediaActions';
import { PhotoUploads } from '../media/PhotoUploads';
import type { UiServices } from '../useUiServices';
import { CoachProfileEditor, isUnsaved } from './CoachProfileEditor';
import { type CoachPreviewRecord, fetchCoachPreview } from './profileApi';
import { StudioRecord } from './StudioRecord';

/** One visit to the studio, with the state of its form, photos and preview. */
export class ProfileStudio {
  readonly stored = new StudioRecord((record) => this.editor.applyLoaded(record));
  readonly editor: CoachProfileEditor;
  readonly photos: PhotoUploads;
  readonly media: MediaActions;
  readonly preview = new ObservableState<{ coach: CoachPreviewRecord | undefined; open: boolean }>({
    coach: undefined,
    open: false,
  });

  constructor(private readonly ui: UiServices) {
    this.editor = new CoachProfileEditor(ui, this.stored);
    this.photos = new PhotoUploads(ui, this.stored);
    this.media = new MediaActions(ui, this.stored, this.editor);
  }

  readonly load = async (): Promise<void> => {
    await this.stored.load();
  };

  async showPreview(): Promise<void> {
    const { t, show } = this.ui;
    const record = this.stored.profile();
    if (!record) return;
    if (isUnsaved(this.editor.state.read())) {
      return show(t('coachLaunch.saveBeforePreview'), 'error');
    }
    const result = await fetchCoachPreview(record);
    if (!result.ok) return show(t('coachLaunch.previewLoadFailed'), 'error');
    this.preview.change({ coach: result.data, open: true });
    trackMobileEvent('coach_profile_preview');
  }
}
