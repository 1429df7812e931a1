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
  /** The step to resume at. */
  currentStep: number | undefined;
}

const ROOT = `${COACH_API}/onboarding`;

/** Nobody's draft is none: taken for a blank one, it would discard what the device has kept. */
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

/** The server may answer a write with the draft that it made of it. */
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

/** Also saves the qualifications, without that certificate. */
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

/** Submits the draft as the server holds it; with the same key only once. */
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
