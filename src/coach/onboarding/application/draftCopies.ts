import { conflictingFields, rebaseForm } from '../../editedForm';
import { certificateIds, type CoachDraft, readCoachDraft } from './coachDraft';

/** The displayed draft, and what is known about the server's copy. */
export interface DraftCopies {
  draft: CoachDraft;
  /** The server's draft as it was last loaded or saved. */
  saved: CoachDraft;
  /** The sections that were sent. If a response was lost, the server may have stored them. */
  sent: CoachDraft;
}

const fieldsIn = ({ identity, qualifications, profile }: CoachDraft) => ({
  ...identity,
  ...qualifications,
  ...profile,
});

/**
 * Each section picks its own fields from the object. This works because all field names are unique.
 */
const draftWith = (fields: object) =>
  readCoachDraft({ identity: fields, qualifications: fields, profile: fields });

const formOf = ({ draft, saved, sent }: DraftCopies) => ({
  shown: fieldsIn(draft),
  saved: fieldsIn(saved),
  sent: fieldsIn(sent),
});

/** Returns the server's newest draft with the applicant's edits and newly uploaded certificates. */
export function rebaseDraft(copies: DraftCopies, newest: CoachDraft): CoachDraft {
  const { shown } = rebaseForm(formOf(copies), fieldsIn(newest));
  const known = new Set(certificateIds(copies.saved));
  const added = certificateIds(copies.draft).filter((id) => !known.has(id));
  const ids = [...new Set([...certificateIds(newest), ...added])];
  return draftWith({ ...shown, assetSessionIds: ids.length > 0 ? ids : undefined });
}

/** Returns the server's values for the fields that both sides changed differently. */
export function conflictingDraft(copies: DraftCopies, newest: CoachDraft): CoachDraft {
  const conflicting = conflictingFields(formOf(copies), fieldsIn(newest));
  // Certificates never conflict, because those of both sides are kept.
  return draftWith({ ...conflicting, assetSessionIds: undefined });
}
