import { countOf, type Fields, numberOf, textOf } from '@/domain/fields';
import {
  type LegalAcknowledgements,
  mobileLegalConsent,
  mobileLegalHeaders,
} from '@/session/legalConsent';

import { COACH_API, nothingRead, readCoachRecord, writeCoachRecord } from '../../coachApi';
import { COACH_ASSETS } from '../uploadCoachAsset';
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
function readSnapshot(answer: Fields): CoachDraftSnapshot | undefined {
  const coachUserId = textOf(answer.coachUserId);
  if (!coachUserId) return undefined;
  return {
    coachUserId,
    draft: readCoachDraft(answer.draft),
    draftVersion: countOf(answer.draftVersion),
    currentStep: numberOf(answer.currentStep),
  };
}

export function fetchCoachDraft() {
  return readCoachRecord(readSnapshot, `${ROOT}/draft`);
}

/** The response to a write can contain the draft as the server stored it. */
const readWrittenDraft = (draftVersion: number) => (answer: Fields) => ({
  draft: answer.draft ? readCoachDraft(answer.draft) : undefined,
  draftVersion: numberOf(answer.draftVersion) ?? draftVersion,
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
    (answer) => ({
      ...readWrittenDraft(draftVersion)(answer),
      historicalEvidenceRetained: answer.historicalEvidenceRetained === true,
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
  return writeCoachRecord(nothingRead, `${ROOT}/${resubmit ? 'resubmit' : 'submit'}`, {
    method: 'POST',
    headers: mobileLegalHeaders(),
    body: { idempotencyKey, legalConsent: mobileLegalConsent(locale, acknowledged) },
    changes: 'coach',
  });
}
