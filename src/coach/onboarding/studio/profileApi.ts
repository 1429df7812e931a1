/*
 * Sends the profile form to the server and loads the profile preview. The preview comes either
 * from the response or from the record already loaded, and both routes end in the same
 * `CoachPreviewRecord`, so the screen need not know which one was used.
 */
import { type Fields, fieldsOf, recordsOf, textOrNull } from '@/domain/fields';

import { COACH_API, ignoreResponse, readCoachRecord, writeCoachRecord } from '../../callCoachApi';
import {
  type CoachMediaItem,
  type CoachProfileRecord,
  type CoachProfileRow,
  readCoachMediaItem,
  readCoachProfileRow,
} from '../../coachProfileApi';
import { type CoachResortRecord, readCoachResort } from '../../coachResort';
import type { CoachProfileForm } from './profileForm';

/** A profile as learners see it. */
export interface CoachPreviewRecord extends CoachProfileRow {
  /**
   * Null when there is no photo.
   */
  avatarUrl: string | null;
  media: CoachMediaItem[];
  resorts: CoachResortRecord[];
}

const PATH = `${COACH_API}/profile`;

/**
 * The form holds the years as text, but the request needs a number: `'7'` becomes 7, and an empty
 * field becomes 0. The whole form is sent, not just the changed fields.
 */
export function saveCoachProfile(form: CoachProfileForm) {
  const body = { ...form, teachingExperienceYears: Number(form.teachingExperienceYears) };
  return writeCoachRecord(ignoreResponse, PATH, { method: 'PATCH', body, changes: 'coach' });
}

/**
 * Resorts whose fields are all empty are dropped after reading, so a blank entry does not become a
 * blank row.
 */
const readPreview = (coach: Fields): CoachPreviewRecord => ({
  ...readCoachProfileRow(coach),
  avatarUrl: textOrNull(coach.avatarUrl),
  media: recordsOf(coach.media).map(readCoachMediaItem),
  // The server returns resorts either directly or nested in the coach's resort entries.
  resorts: recordsOf(coach.resorts)
    .map((entry) => readCoachResort('resorts' in entry ? fieldsOf(entry.resorts) : entry))
    .filter((resort) => Object.values(resort).some(Boolean)),
});

/**
 * Flattens the resort entries into one list; an entry without `resorts` adds nothing. It takes the
 * record rather than the form, so unsaved edits are not part of it.
 */
const previewOf = ({ profile, avatarUrl, media, resortItems }: CoachProfileRecord) => ({
  ...profile,
  avatarUrl,
  media,
  resorts: resortItems.flatMap(({ resorts }) => resorts ?? []),
});

/** Loads the public profile. If nothing is published yet, the preview uses the loaded record. */
export function fetchCoachPreview(loaded: CoachProfileRecord) {
  // `coach` is preferred over `profile`, and the loaded record is used only if both are null or
  // undefined.
  return readCoachRecord(({ coach, profile }): CoachPreviewRecord => {
    const published = coach ?? profile;
    return published ? readPreview(fieldsOf(published)) : previewOf(loaded);
  }, `${PATH}/preview`);
}
