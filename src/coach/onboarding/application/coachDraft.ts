import { fieldsOf, oneOf, textsOf } from '@/domain/fields';

import { COACH_LEVELS, type CoachLevel } from '../../launchLimits';

export const DOCUMENT_TYPES = ['id_card', 'passport', 'other'] as const;
export type DocumentType = (typeof DOCUMENT_TYPES)[number];

const SPORT_TYPES = ['double_board', 'single_board', 'both'] as const;
export type SportType = (typeof SPORT_TYPES)[number];

export interface CoachIdentity {
  realName?: string;
  nationality?: string;
  documentType?: DocumentType;
  documentNumber?: string;
  accuracyConfirmed?: boolean;
}

export interface CoachQualifications {
  sportType?: SportType;
  levelApplied?: CoachLevel;
  /** The server's ids of the uploaded certificates. */
  assetSessionIds?: string[];
}

interface CoachAgreements {
  agreementAccepted?: boolean;
  privacyAccepted?: boolean;
  riskAccepted?: boolean;
}

/**
 * The application. Fields that were never filled in are absent, so that merging does not overwrite
 * them.
 */
export interface CoachDraft {
  identity: CoachIdentity;
  qualifications: CoachQualifications;
  profile: CoachAgreements;
}

export type DraftSection = keyof CoachDraft;

export const EMPTY_DRAFT: CoachDraft = { identity: {}, qualifications: {}, profile: {} };

const text = (value: unknown) => (typeof value === 'string' ? value : undefined);
const flag = (value: unknown) => (typeof value === 'boolean' ? value : undefined);

function present<Section>(fields: { [Name in keyof Section]-?: Section[Name] | undefined }) {
  const entries = Object.entries(fields).filter(([, value]) => value !== undefined);
  return Object.fromEntries(entries) as Section;
}

export function readCoachDraft(value: unknown): CoachDraft {
  const draft = fieldsOf(value);
  const identity = fieldsOf(draft.identity);
  const { sportType, levelApplied, assetSessionIds } = fieldsOf(draft.qualifications);
  const profile = fieldsOf(draft.profile);
  return {
    identity: present<CoachIdentity>({
      realName: text(identity.realName),
      nationality: text(identity.nationality),
      documentType: oneOf(DOCUMENT_TYPES, identity.documentType),
      documentNumber: text(identity.documentNumber),
      accuracyConfirmed: flag(identity.accuracyConfirmed),
    }),
    qualifications: present<CoachQualifications>({
      sportType: oneOf(SPORT_TYPES, sportType),
      levelApplied: oneOf(COACH_LEVELS, levelApplied),
      assetSessionIds: Array.isArray(assetSessionIds) ? textsOf(assetSessionIds) : undefined,
    }),
    profile: present<CoachAgreements>({
      agreementAccepted: flag(profile.agreementAccepted),
      privacyAccepted: flag(profile.privacyAccepted),
      riskAccepted: flag(profile.riskAccepted),
    }),
  };
}

/**
 * Merges two drafts. Local values take precedence for each field, and a list counts as one field.
 */
export const mergeDraft = (server: CoachDraft, local: CoachDraft): CoachDraft => ({
  identity: { ...server.identity, ...local.identity },
  qualifications: { ...server.qualifications, ...local.qualifications },
  profile: { ...server.profile, ...local.profile },
});

export const certificateIds = ({ qualifications }: CoachDraft) =>
  qualifications.assetSessionIds ?? [];

export const withCertificates = (draft: CoachDraft, ids: readonly string[]): CoachDraft => ({
  ...draft,
  qualifications: { ...draft.qualifications, assetSessionIds: [...new Set(ids)] },
});

export const hasAcceptedAll = ({ profile }: CoachDraft) =>
  Boolean(profile.agreementAccepted && profile.privacyAccepted && profile.riskAccepted);
