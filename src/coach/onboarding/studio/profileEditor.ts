/*
 * Holds the state of the profile form and moves it from loading through editing to saving. Loaded
 * records are merged under unsaved edits, and input goes through one function that blocks it
 * during a save. A save validates both form steps, sends the form, then the video link, and marks
 * the screen for closing only if both succeed. Comparing the form and link with their last saved
 * values decides what has to be sent.
 */
import { ObservableState } from '@/runtime/ObservableState';
import { trackMobileEvent } from '@/runtime/telemetry/trackMobileEvent';

import { coachFailureText } from '../../coachFailureText';
import { type CoachProfileRecord, readCoachProfile } from '../../coachProfile';
import { hasChanged, rebaseForm } from '../../editedForm';
import { sendOnNewest } from '../../sendOnNewest';
import { extractSharedVideoUrl } from '../media/extractSharedVideoUrl';
import { storedVideoLink } from '../media/mediaItems';
import { linkRefusalText, saveCoachIntroVideoUrl } from '../media/mediaService';
import type { UiServices } from '../useUiServices';
import {
  type CoachProfileForm,
  isIdentityComplete,
  isTeachingComplete,
  profileFormOf,
} from './profileForm';
import { saveCoachProfile } from './profileService';
import type { StudioRecord } from './studioRecord';

type StudioTab = 'identity' | 'teaching' | 'media';

interface EditorState {
  tab: StudioTab;
  form: CoachProfileForm;
  /** The form as it was last loaded or saved. */
  baseline: CoachProfileForm;
  /**
   * The text as typed; it is checked only on saving.
   */
  link: string;
  savedLink: string;
  /**
   * Turned on by a loaded English bio that is not blank, and not turned off by a later load.
   */
  englishOpen: boolean;
  saving: boolean;
  /** True once everything is saved, which closes the screen. */
  leaving: boolean;
}

/** Both functions pass the newest record to `applyLoaded`. */
type NewestRecord = Pick<StudioRecord, 'load' | 'checkNewestFor'>;

export type ProfileEditor = ReturnType<typeof profileEditor>;

const formChanged = ({ form, baseline }: EditorState) => hasChanged(form, baseline);
/**
 * Trimmed on both sides, so a stray space around the link does not count as a change.
 */
const linkChanged = ({ link, savedLink }: EditorState) => link.trim() !== savedLink.trim();
export const isUnsaved = (state: EditorState) => formChanged(state) || linkChanged(state);

/** The state of the profile form in the studio, with its validation and saving. */
export function profileEditor({ t, show }: UiServices, { load, checkNewestFor }: NewestRecord) {
  const blank = profileFormOf(readCoachProfile({}));
  const state = new ObservableState<EditorState>({
    tab: 'identity',
    form: blank,
    baseline: blank,
    link: '',
    savedLink: '',
    englishOpen: false,
    saving: false,
    leaving: false,
  });
  const openTab = (tab: StudioTab) => state.change({ tab });

  /**
   * Ignores input during a save, because the screen closes afterwards and the input would be lost.
   */
  function applyInput(input: Partial<EditorState>) {
    // Loads and saves change the state directly, since they must still take effect while `saving`
    // is true.
    if (!state.read().saving) state.change(input);
  }

  /**
   * The server only accepts whole profiles, so changes from other devices must be loaded and
   * included.
   */
  async function sendNewest() {
    const failure = await load();
    if (failure) return { ok: false, error: failure } as const;
    // The form is read when the request is sent, not before, so it includes what `load` has just
    // merged in.
    return sendOnNewest(() => saveCoachProfile(state.read().form), checkNewestFor());
  }

  async function sendForm(): Promise<boolean> {
    const result = await sendNewest();
    if (!result.ok) {
      show(coachFailureText(t, result.error), 'error');
      return false;
    }
    // Input is blocked during the save, so the current form is the one that was sent. With the
    // baseline equal to it, the form no longer counts as changed.
    state.change({ baseline: state.read().form });
    trackMobileEvent('coach_profile_edit', { section: 'public_profile' });
    trackMobileEvent('coach_profile_publish', { source: 'profile_studio' });
    return true;
  }

  async function sendLink(link: string): Promise<boolean> {
    // Sends the link alone, so no load is needed first as it is for the form.
    const result = await sendOnNewest(() => saveCoachIntroVideoUrl(link), checkNewestFor());
    if (!result.ok) {
      show(t(linkRefusalText(result.error) ?? 'coachLaunch.introVideoSaveFailed'), 'error');
      return false;
    }
    // The server's normalized link replaces the typed one in both fields; otherwise the link would
    // still look changed after saving.
    const saved = result.data?.normalizedUrl ?? link;
    state.change({ link: saved, savedLink: saved });
    trackMobileEvent('coach_asset_upload', { asset_type: 'intro_video_url', success: true });
    return true;
  }

  return {
    state,
    openTab,
    edit: (changes: Partial<CoachProfileForm>) =>
      applyInput({ form: { ...state.read().form, ...changes } }),
    setLink: (link: string) => applyInput({ link }),

    /** Applies a newly loaded record, and keeps unsaved edits. */
    applyLoaded(record: CoachProfileRecord) {
      // Taken before the change below, because whether the link was edited must be judged against
      // the old saved link. An edited link is kept, while an untouched one follows the server.
      const now = state.read();
      const { shown, saved } = rebaseForm(
        { shown: now.form, saved: now.baseline },
        profileFormOf(record),
      );
      const savedLink = storedVideoLink(record.media);
      state.change({
        form: shown,
        baseline: saved,
        ...(!linkChanged(now) && { link: savedLink }),
        savedLink,
        englishOpen: now.englishOpen || shown.bioEn.trim() !== '',
      });
    },

    advance() {
      const { tab, form } = state.read();
      // Checks only the step being left and stays on it if something is missing. From any tab but
      // identity, it checks the teaching step.
      if (tab === 'identity') {
        if (isIdentityComplete(form)) openTab('teaching');
        else show(t('coachLaunch.profileIdentityStepIncomplete'), 'error');
      } else if (isTeachingComplete(form)) openTab('media');
      else show(t('coachLaunch.profileTeachingStepIncomplete'), 'error');
    },

    async save() {
      // The checks below use this snapshot from the moment of the press. `saving` is set before
      // the first await, so a second press returns early.
      const pressed = state.read();
      const { form } = pressed;
      if (pressed.saving || pressed.leaving) return;
      if (!isIdentityComplete(form) || !isTeachingComplete(form)) {
        // Opens the first incomplete step, so the coach sees where something is missing.
        openTab(isIdentityComplete(form) ? 'teaching' : 'identity');
        return show(t('coachLaunch.profileIncomplete'), 'error');
      }
      // Undefined means that the link is unchanged and need not be sent; an empty result means
      // that no usable link was found, which stops the save before any request.
      const link = linkChanged(pressed) ? extractSharedVideoUrl(pressed.link) : undefined;
      if (link === '') return show(t('coachLaunch.introVideoUrlInvalid'), 'error');

      state.change({ saving: true });
      // The order matters: a failed form stops the link from being sent. If only the link fails,
      // the saved form has become the baseline, so the next attempt sends just the link.
      const isSaved =
        (!formChanged(pressed) || (await sendForm())) && (!link || (await sendLink(link)));
      // Both flags change in one step, so input is not accepted again between the end of a
      // successful save and leaving.
      state.change({ saving: false, leaving: isSaved });
      if (isSaved) show(t('coachLaunch.saved'), 'success');
    },
  };
}
