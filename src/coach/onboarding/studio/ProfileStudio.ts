import { ObservableState } from '@/runtime/ObservableState';
import { trackMobileEvent } from '@/runtime/telemetry/trackMobileEvent';

import { MediaActions } from '../media/MediaActions';
import { PhotoUploads } from '../media/PhotoUploads';
import type { UiServices } from '../useUiServices';
import { CoachProfileEditor, isUnsaved } from './CoachProfileEditor';
import { type CoachPreviewRecord, fetchCoachPreview } from './profileApi';
import { ProfileDraftStore } from './ProfileDraftStore';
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
  private hasOpened = false;
  /** Undefined before the first load, and once this visit may not store anything anymore. */
  private drafts: ProfileDraftStore | undefined;

  constructor(private readonly ui: UiServices) {
    this.editor = new CoachProfileEditor(ui, this.stored);
    this.photos = new PhotoUploads(ui, this.stored);
    this.media = new MediaActions(ui, this.stored, this.editor);
  }

  readonly load = async (): Promise<void> => {
    await this.stored.load();
    const coachUserId = this.stored.state.read().data?.coachUserId;
    if (this.hasOpened || coachUserId === undefined) return;
    this.hasOpened = true;
    await this.restoreDraft(new ProfileDraftStore(coachUserId));
  };

  /** Called when the coach discards the changes; a save does the same. */
  readonly forgetDraft = (): void => {
    void this.drafts?.write(undefined);
    this.close();
  };

  /** A running upload still reloads the form after its page has gone, and must not store it again. */
  readonly close = (): void => {
    this.drafts = undefined;
  };

  /** Continues an earlier visit that Android ended, and stores each change from then on. */
  private async restoreDraft(drafts: ProfileDraftStore): Promise<void> {
    const { state } = this.editor;
    const draft = await drafts.read();
    const record = this.stored.profile();
    if (draft && record && !isUnsaved(state.read())) this.editor.restore(draft, record);
    this.drafts = drafts;
    let isStored = draft !== undefined;
    const store = () => {
      const now = state.read();
      const isKept = isUnsaved(now) && !now.leaving;
      // Another copy of the form may have stored its own changes, which stay.
      if (!isKept && !isStored) return;
      isStored = isKept;
      const { form, baseline, link, savedLink } = now;
      void this.drafts?.write(isKept ? { form, baseline, link, savedLink } : undefined);
    };
    state.subscribe(store);
    store();
  }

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
