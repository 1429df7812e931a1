import { oneByOne } from '@/platform/oneByOne';
import { heldState } from '@/runtime/heldState';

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
import { contestedDraft, type DraftCopies, draftOnNewest } from './draftCopies';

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
  const state = heldState<DraftState>({ coachUserId: '', draftVersion: 0, ...NO_COPIES });
  // Each write must send the version that the previous one returned, or the server rejects it.
  const inTurn = oneByOne();

  const isUnsaved = (section: DraftSection) => {
    const { draft, saved } = state.read();
    return hasChanged(draft[section], saved[section]);
  };

  /** Moves to a newer draft from the server, and keeps the applicant's edits. */
  function follow({ coachUserId, draft, draftVersion }: CoachDraftSnapshot) {
    const shown = draftOnNewest(state.read(), draft);
    state.change({ coachUserId, draftVersion, draft: shown, saved: draft });
  }

  /**
   * Replaces the applicant's edits with the server's values in the fields that both sides changed.
   */
  function giveWay(newest: CoachDraft) {
    const { draft } = state.read();
    state.change({ draft: mergeDraft(draft, contestedDraft(state.read(), newest)) });
  }

  /** Applies the result of a save. The server may have changed the section. */
  function acceptSaved(value: Partial<CoachDraft>, draftVersion: number, newest?: CoachDraft) {
    const { coachUserId, saved } = state.read();
    const told = { ...saved, ...value };
    state.change({ saved: told });
    follow({ coachUserId, draft: newest ?? told, draftVersion, currentStep: undefined });
  }

  async function lookAtNewest(isSaved: () => boolean) {
    const result = await fetchCoachDraft();
    if (!result.ok) return 'unknown';
    const contested = contestedDraft(state.read(), result.data.draft);
    if (hasChanged(contested, EMPTY_DRAFT)) return 'contested';
    follow(result.data);
    return isSaved() ? 'saved' : 'open';
  }

  return {
    state,
    isUnsaved,

    /** Starts with the server's draft and the unsaved edits of an earlier visit. */
    start(snapshot: CoachDraftSnapshot, { draft, saved, sent }: DraftCopies = NO_COPIES) {
      state.change({ draft, saved, sent });
      giveWay(snapshot.draft);
      follow(snapshot);
    },

    /**
     * Ignores a draft that is older than the current one, because it was requested before a save.
     */
    followLoaded(snapshot: CoachDraftSnapshot) {
      if (snapshot.draftVersion >= state.read().draftVersion) follow(snapshot);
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
      inTurn(() =>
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
          () => lookAtNewest(() => !isUnsaved(section)),
        ),
      ),

    deleteCertificate: (assetId: string) =>
      inTurn(() => {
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
          () => lookAtNewest(isGone),
        );
      }),

    /**
     * Resolves a conflict with changes from another device. The result contains the step to
     * continue at.
     */
    settle: (choice: 'server' | 'mine') =>
      inTurn(async () => {
        const result = await fetchCoachDraft();
        if (!result.ok) return result;
        if (choice === 'server') giveWay(result.data.draft);
        follow(result.data);
        return result;
      }),
  };
}
