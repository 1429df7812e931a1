import { oneByOne } from '@/platform/oneByOne';
import { ObservableState } from '@/runtime/ObservableState';

import { hasChanged } from '../../editedForm';
import { sendOnNewest } from '../../sendOnNewest';
import {
  type CoachDraftSnapshot,
  deleteCoachOnboardingAsset,
  fetchCoachDraft,
  saveCoachDraftSection,
} from './applicationService';
import {
  certificateIds,
  type CoachDraft,
  type DraftSection,
  EMPTY_DRAFT,
  mergeDraft,
  withCertificates,
} from './coachDraft';
import { conflictingDraft, type DraftCopies, rebaseDraft } from './draftCopies';

export type VersionedDraft = ReturnType<typeof versionedDraft>;

export interface DraftState extends DraftCopies {
  coachUserId: string;
  /** The version of the server's draft that this draft is based on. */
  draftVersion: number;
}

const NO_COPIES: DraftCopies = { draft: EMPTY_DRAFT, saved: EMPTY_DRAFT, sent: EMPTY_DRAFT };

const without = (draft: CoachDraft, assetId: string) =>
  withCertificates(
    draft,
    certificateIds(draft).filter((id) => id !== assetId),
  );

/** The displayed draft, synchronised with the server's copy. */
export function versionedDraft() {
  const state = new ObservableState<DraftState>({ coachUserId: '', draftVersion: 0, ...NO_COPIES });
  // Each write must send the version that the previous one returned, or the server rejects it.
  const enqueue = oneByOne();

  const isUnsaved = (section: DraftSection) => {
    const { draft, saved } = state.read();
    return hasChanged(draft[section], saved[section]);
  };

  /** Moves to a newer draft from the server, and keeps the applicant's edits. */
  function rebase({ coachUserId, draft, draftVersion }: CoachDraftSnapshot) {
    const shown = rebaseDraft(state.read(), draft);
    state.change({ coachUserId, draftVersion, draft: shown, saved: draft });
  }

  /**
   * Replaces the applicant's edits with the server's values in the fields that both sides changed.
   */
  function acceptServerValues(newest: CoachDraft) {
    const { draft } = state.read();
    state.change({ draft: mergeDraft(draft, conflictingDraft(state.read(), newest)) });
  }

  /** Applies the result of a save. The server may have changed the section. */
  function acceptSaved(value: Partial<CoachDraft>, draftVersion: number, newest?: CoachDraft) {
    const { coachUserId, saved } = state.read();
    const stored = { ...saved, ...value };
    state.change({ saved: stored });
    rebase({ coachUserId, draft: newest ?? stored, draftVersion, currentStep: undefined });
  }

  async function checkNewest(isSaved: () => boolean) {
    const result = await fetchCoachDraft();
    if (!result.ok) return 'unknown';
    const conflicting = conflictingDraft(state.read(), result.data.draft);
    if (hasChanged(conflicting, EMPTY_DRAFT)) return 'conflict';
    rebase(result.data);
    return isSaved() ? 'saved' : 'open';
  }

  return {
    state,
    isUnsaved,

    /** Starts with the server's draft and the unsaved edits of an earlier visit. */
    start(snapshot: CoachDraftSnapshot, { draft, saved, sent }: DraftCopies = NO_COPIES) {
      state.change({ draft, saved, sent });
      acceptServerValues(snapshot.draft);
      rebase(snapshot);
    },

    /**
     * Ignores a draft that is older than the current one, because it was requested before a save.
     */
    rebaseOnLoaded(snapshot: CoachDraftSnapshot) {
      if (snapshot.draftVersion >= state.read().draftVersion) rebase(snapshot);
    },

    edit<Section extends DraftSection>(section: Section, changes: CoachDraft[Section]) {
      const { draft } = state.read();
      state.change({ draft: { ...draft, [section]: { ...draft[section], ...changes } } });
    },

    addCertificate(assetId: string) {
      const { draft } = state.read();
      state.change({ draft: withCertificates(draft, [...certificateIds(draft), assetId]) });
    },

    save: (section: DraftSection, resumeAtStep: number) =>
      enqueue(() =>
        sendOnNewest(
          async () => {
            const { draft, draftVersion, sent } = state.read();
            const value = { [section]: draft[section] };
            state.change({ sent: { ...sent, ...value } });
            const result = await saveCoachDraftSection(
              section,
              draft[section],
              draftVersion,
              resumeAtStep,
            );
            if (result.ok) acceptSaved(value, result.data.draftVersion, result.data.draft);
            return result;
          },
          () => checkNewest(() => !isUnsaved(section)),
        ),
      ),

    deleteCertificate: (assetId: string) =>
      enqueue(() => {
        const isGone = () => !certificateIds(state.read().draft).includes(assetId);
        return sendOnNewest(
          async () => {
            const { draft, draftVersion } = state.read();
            const { qualifications } = draft;
            const result = await deleteCoachOnboardingAsset(assetId, draftVersion, qualifications);
            if (result.ok) {
              const rest = without({ ...state.read().saved, qualifications }, assetId);
              const newest = result.data.draft ?? rest;
              acceptSaved({ qualifications }, result.data.draftVersion, newest);
            }
            return result;
          },
          () => checkNewest(isGone),
        );
      }),

    /**
     * Resolves a conflict with changes from another device. The result contains the step to
     * continue at.
     */
    resolveConflict: (choice: 'server' | 'mine') =>
      enqueue(async () => {
        const result = await fetchCoachDraft();
        if (!result.ok) return result;
        if (choice === 'server') acceptServerValues(result.data.draft);
        rebase(result.data);
        return result;
      }),
  };
}
