import type { CoachSearchLevel, CoachSearchSport } from '../../../src/domain/coachSearch';
import { stableUuid } from '../../core/stableUuid';
import { records, type State } from '../../core/State';
import { type Coach, standingOf } from './coach';
import { certificatePath, uploads } from './uploads';

export interface Draft {
  identity: {
    realName?: string | undefined;
    nationality?: string | undefined;
    documentType?: string | undefined;
    documentNumber?: string | undefined;
    accuracyConfirmed?: boolean | undefined;
  };
  qualifications: {
    sportType?: CoachSearchSport | undefined;
    levelApplied?: CoachSearchLevel | undefined;
    assetSessionIds?: string[] | undefined;
  };
  profile: {
    agreementAccepted?: boolean | undefined;
    privacyAccepted?: boolean | undefined;
    riskAccepted?: boolean | undefined;
  };
}

export interface Application {
  draft: Draft;
  /** Increases with every change of the draft. */
  version: number;
  currentStep: number;
  /**
   * The submitted draft, until it is approved or refused. A sample application has no submission
   * time, so it is not decided automatically until it is submitted again.
   */
  underReview: { draft: Draft; submittedAt: number | undefined } | undefined;
  /** Why the last submission was refused. */
  note: string | null;
}

export const REFUSAL_NOTE =
  'We could not match your document number with your certificate. Please check the number, add a sharp photo of the certificate, and resubmit.';

/** By the coach's id. An application is created when it is first read. */
export const applications = records(() => new Map<string, Application>());

/** The draft that a sample coach has submitted. */
function sampleDraft(state: State, coach: Coach): Draft {
  const id = stableUuid(`certificate ${coach.id}`);
  uploads(state).set(id, {
    id,
    coachId: coach.id,
    kind: 'certificate',
    mimeType: 'image/jpeg',
    path: certificatePath(coach.id, `${id}.jpg`),
    status: 'confirmed',
    wasSubmitted: true,
  });
  return {
    identity: {
      realName: coach.legalName,
      nationality: coach.nationality,
      documentType: 'passport',
      documentNumber: `P${coach.id.slice(-7)}`,
      accuracyConfirmed: true,
    },
    qualifications: { sportType: coach.sport, levelApplied: coach.level, assetSessionIds: [id] },
    profile: { agreementAccepted: true, privacyAccepted: true, riskAccepted: true },
  };
}

function firstApplication(state: State, coach: Coach): Application {
  const standing = standingOf(coach);
  const isNew = standing === 'new';
  const draft = isNew
    ? { identity: {}, qualifications: {}, profile: {} }
    : sampleDraft(state, coach);
  return {
    draft,
    version: isNew ? 0 : 3,
    currentStep: 1,
    underReview: standing === 'pending' ? { draft, submittedAt: undefined } : undefined,
    note: standing === 'rejected' ? REFUSAL_NOTE : null,
  };
}

export function applicationOf(state: State, coach: Coach): Application {
  const application = applications(state).get(coach.id) ?? firstApplication(state, coach);
  applications(state).set(coach.id, application);
  return application;
}
