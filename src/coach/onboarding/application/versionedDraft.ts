import { oneByOne } from '@/platform/oneByOne';
import { heldState } from '@/runtime/heldState';

import { hasChanged } from '../changedFields';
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
  editsSince,
  EMPTY_DRAFT,
  mergeDraft,
  withCertificates,
} from './coachDraft';

export type VersionedDraft = ReturnType<typeof versionedDraft>;

const without = (draft: CoachDraft, assetId: string) =>
  withCertificates(
    draft,
    certificateIds(draft).filter((id) => id !== assetId),
  );

/** The draft on the screen, and what this device knows of the server's copy of it. */
export function versionedDraft() {
  const state = heldState({ coachUserId: '', draft: EMPTY_DRAFT, draftVersion: 0 });
  let onServer = EMPTY_DRAFT;
  // Each write names the version that the one before returned, so that a conflict always means
  // another device.
  const inTurn = oneByOne();

  return {
    state,

    start({ coachUserId, draft, draftVersion }: CoachDraftSnapshot, local?: CoachDraft) {
      onServer = draft;
      state.change({ coachUserId, draftVersion, draft: local ? mergeDraft(draft, local) : draft });
    },

    edit<Section extends DraftSection>(section: Section, changes: CoachDraft[Section]) {
      const { draft } = state.read();
      state.change({ draft: { ...draft, [section]: { ...draft[section], ...changes } } });
    },

    addCertificate(assetId: string) {
      const { draft } = state.read();
      state.change({ draft: withCertificates(draft, [...certificateIds(draft), assetId]) });
    },

    isUnsaved: (section: DraftSection) =>
      hasChanged(state.read().draft[section], onServer[section]),

    save: (section: DraftSection, resumeAtStep: number) =>
      inTurn(async () => {
        const { draft, draftVersion } = state.read();
        const value = draft[section];
        const result = await saveCoachDraftSection(section, value, draftVersion, resumeAtStep);
        if (result.ok) {
          onServer = { ...onServer, [section]: value };
          state.change({ draftVersion: result.data.draftVersion });
        }
        return result;
      }),

    deleteCertificate: (assetId: string) =>
      inTurn(async () => {
        const { draft, draftVersion } = state.read();
        const { qualifications } = draft;
        const result = await deleteCoachOnboardingAsset(assetId, draftVersion, qualifications);
        if (!result.ok) return result;
        // The server has not heard of other edits, nor of uploads that finished meanwhile.
        const told = { ...onServer, qualifications };
        const unsaved = editsSince(told, state.read().draft);
        onServer = result.data.draft ?? without(told, assetId);
        state.change({
          draft: without(mergeDraft(onServer, unsaved), assetId),
          draftVersion: result.data.draftVersion,
        });
        return result;
      }),

    /** Keeps what the screen shows, and lets the next save write it over the server's newer copy. */
    adoptServerVersion: () =>
      inTurn(async () => {
        const result = await fetchCoachDraft();
        if (!result.ok) return;
        onServer = result.data.draft;
        state.change({ draftVersion: result.data.draftVersion });
      }),
  };
}
