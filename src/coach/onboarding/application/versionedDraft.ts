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
  /** The server's version that the draft is based on. */
  draftVersion: number;
}

const NO_COPIES: DraftCopies = { draft: EMPTY_DRAFT, saved: EMPTY_DRAFT, sent: EMPTY_DRAFT };

const without = (draft: CoachDraft, assetId: string) =>
  withCertificates(
    draft,
    certificateIds(draft).filter((id) => id !== assetId),
  );

/** The draft on the screen, and what this device knows of the server's copy of it. */
export function versionedDraft() {
  const state = heldState<DraftState>({ coachUserId: '', draftVersion: 0, ...NO_COPIES });
  // Each write names the version that the one before returned, so that they do not refuse each other.
  const inTurn = oneByOne();

  const isUnsaved = (section: DraftSection) => {
    const { draft, saved } = state.read();
    return hasChanged(draft[section], saved[section]);
  };

  /** What the applicant did not change follows the server; what they did change stays. */
  function follow({ coachUserId, draft, draftVersion }: CoachDraftSnapshot) {
    const shown = draftOnNewest(state.read(), draft);
    state.change({ coachUserId, draftVersion, draft: shown, saved: draft });
  }

  /** Where both sides have changed a field, the server's value counts. */
  function giveWay(newest: CoachDraft) {
    const { draft } = state.read();
    state.change({ draft: mergeDraft(draft, contestedDraft(state.read(), newest)) });
  }

  /** The server has taken a section, and may have changed it. */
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

    /** Begins with the server's draft and with what an earlier visit left unsaved. */
    start(snapshot: CoachDraftSnapshot, { draft, saved, sent }: DraftCopies = NO_COPIES) {
      state.change({ draft, saved, sent });
      giveWay(snapshot.draft);
      follow(snapshot);
    },

    /** An older version than the known one was asked for before a save. */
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

    /** Settles what was changed both here and on another device. Returns the step to resume at. */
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
