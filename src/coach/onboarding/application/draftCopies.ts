import { contestedFields, onNewest } from '../../editedForm';
import { certificateIds, type CoachDraft, readCoachDraft } from './coachDraft';

/** The draft that shows, and what the server is known to hold of it. */
export interface DraftCopies {
  draft: CoachDraft;
  /** The server's, as it was last loaded or saved. */
  saved: CoachDraft;
  /** The sections that were sent. When a response was lost, the server may hold them. */
  sent: CoachDraft;
}

const fieldsIn = ({ identity, qualifications, profile }: CoachDraft) => ({
  ...identity,
  ...qualifications,
  ...profile,
});

/** Each section takes its own of the fields: no two of them share a name. */
const draftWith = (fields: object) =>
  readCoachDraft({ identity: fields, qualifications: fields, profile: fields });

const formOf = ({ draft, saved, sent }: DraftCopies) => ({
  shown: fieldsIn(draft),
  saved: fieldsIn(saved),
  sent: fieldsIn(sent),
});

/** The server's newest draft, with the applicant's changes and newly uploaded certificates. */
export function draftOnNewest(copies: DraftCopies, newest: CoachDraft): CoachDraft {
  const { shown } = onNewest(formOf(copies), fieldsIn(newest));
  const known = new Set(certificateIds(copies.saved));
  const added = certificateIds(copies.draft).filter((id) => !known.has(id));
  const ids = [...new Set([...certificateIds(newest), ...added])];
  return draftWith({ ...shown, assetSessionIds: ids.length > 0 ? ids : undefined });
}

/** What the server's newest draft says otherwise than the applicant, who has changed it too. */
export function contestedDraft(copies: DraftCopies, newest: CoachDraft): CoachDraft {
  const contested = contestedFields(formOf(copies), fieldsIn(newest));
  // The certificates of both sides are kept.
  return draftWith({ ...contested, assetSessionIds: undefined });
}
