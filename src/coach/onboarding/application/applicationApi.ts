import { countOf, type Fields, numberOf, textOf } from '@/domain/fields';
import {
  type LegalAcknowledgements,
  mobileLegalConsent,
  mobileLegalHeaders,
} from '@/session/legalConsent';

import { COACH_API, ignoreResponse, readCoachRecord, writeCoachRecord } from '../../callCoachApi';
import { COACH_ASSETS } from '../coachAssetApi';
import {
  type CoachDraft,
  type CoachQualifications,
  type DraftSection,
  readCoachDraft,
} from './coachDraft';

export interface CoachDraftSnapshot {
  coachUserId: string;
  draft: CoachDraft;
  draftVersion: number;
  /** The step at which the coach continues. */
  currentStep: number | undefined;
}

const ROOT = `${COACH_API}/onboarding`;

/**
 * A draft without a user is invalid. Treating it as an empty draft would discard the changes that
 * are stored on the device.
 */
function readSnapshot(response: Fields): CoachDraftSnapshot | undefined {
  const coachUserId = textOf(response.coachUserId);
  if (!coachUserId) return undefined;
  return {
    coachUserId,
    draft: readCoachDraft(response.draft),
    draftVersion: countOf(response.draftVersion),
    currentStep: numberOf(response.currentStep),
  };
}

export function fetchCoachDraft() {
  return readCoachRecord(readSnapshot, `${ROOT}/draft`);
}

/** The response to a write can contain the draft as the server stored it. */
const readWrittenDraft = (draftVersion: number) => (response: Fields) => ({
  draft: response.draft ? readCoachDraft(response.draft) : undefined,
  draftVersion: numberOf(response.draftVersion) ?? draftVersion,
});

export function saveCoachDraftSection<Section extends DraftSection>(
  section: Section,
  value: CoachDraft[Section],
  draftVersion: number,
  currentStep: number,
) {
  return writeCoachRecord(readWrittenDraft(draftVersion), `${ROOT}/draft`, {
    method: 'PATCH',
    body: { section, value, draftVersion, currentStep },
  });
}

/** Deletes a certificate, and saves the qualifications without it in the same request. */
export function deleteCoachOnboardingAsset(
  assetId: string,
  draftVersion: number,
  qualifications: CoachQualifications,
) {
  return writeCoachRecord(
    (response) => ({
      ...readWrittenDraft(draftVersion)(response),
      historicalEvidenceRetained: response.historicalEvidenceRetained === true,
    }),
    `${COACH_ASSETS}/${encodeURIComponent(assetId)}`,
    { method: 'DELETE', body: { draftVersion, qualifications } },
  );
}

/**
 * Submits the draft that is stored on the server. Repeated calls with the same key submit it only
 * once.
 */
export function submitCoachOnboarding(
  idempotencyKey: string,
  resubmit: boolean,
  locale: string,
  acknowledged: LegalAcknowledgements,
) {
  return writeCoachRecord(ignoreResponse, `${ROOT}/${resubmit ? 'resubmit' : 'submit'}`, {
    method: 'POST',
    headers: mobileLegalHeaders(),
    body: { idempotencyKey, legalConsent: mobileLegalConsent(locale, acknowledged) },
    changes: 'coach',
  });
}
