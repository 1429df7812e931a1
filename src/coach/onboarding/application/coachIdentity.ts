import type { CoachIdentity, DocumentType } from './coachDraft';

export type IdentityField = keyof CoachIdentity;
type CoachIdentityErrors = Partial<Record<IdentityField, string>>;

const COACH_IDENTITY_FIELD_ORDER: readonly IdentityField[] = [
  'realName',
  'nationality',
  'documentType',
  'documentNumber',
  'accuracyConfirmed',
];

export function validateCoachIdentity(identity: CoachIdentity): CoachIdentityErrors {
  return {
    ...(!identity.realName?.trim() && { realName: 'name_required' }),
    ...(!identity.nationality?.trim() && { nationality: 'nationality_required' }),
    ...(!identity.documentType && { documentType: 'document_type_required' }),
    ...(!identity.documentNumber?.trim() && { documentNumber: 'document_number_required' }),
    ...(!identity.accuracyConfirmed && { accuracyConfirmed: 'accuracy_required' }),
  };
}

export const firstCoachIdentityError = (errors: CoachIdentityErrors) =>
  COACH_IDENTITY_FIELD_ORDER.find((field) => errors[field]);

const normalizeCoachIdentityName = (name: string) => name.trim().replace(/\s+/g, ' ');

/** Only the numbers of ID cards and passports are always in upper case. */
export const inDocumentCase = (number: string, type: DocumentType | undefined) =>
  type === 'other' ? number : number.toUpperCase();

const normalizeCoachDocumentNumber = (number: string, type: DocumentType | undefined) =>
  inDocumentCase(normalizeCoachIdentityName(number), type);

export const normalizeCoachIdentity = (identity: CoachIdentity): CoachIdentity => ({
  ...identity,
  realName: normalizeCoachIdentityName(identity.realName ?? ''),
  documentNumber: normalizeCoachDocumentNumber(
    identity.documentNumber ?? '',
    identity.documentType,
  ),
});
