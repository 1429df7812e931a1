import {
  type Fields,
  fieldsOf,
  numberOf,
  recordsOf,
  textOf,
  textOrNull,
  textsOf,
} from '@/domain/fields';

import { COACH_API, readCoachRecord } from './callCoachApi';
import { type CoachResortItem, readCoachResortItems } from './coachResort';

/** A lesson photo or the intro video. */
export interface CoachMediaItem {
  id: string;
  /** "intro", or "gallery_" followed by the photo's slot number. */
  video_type: string;
  source_type: string;
  source_url: string;
  /** The URL to display; empty if there is none. */
  url: string;
  review_status: string;
  updated_at: string;
}

/**
 * A list is null if the coach has never chosen anything, and empty if the coach removed everything.
 */
export interface CoachProfileRow {
  public_name: string;
  /** The legal name from the application. */
  real_name: string;
  bio_zh: string;
  bio_en: string;
  teaching_experience_years: number;
  teaching_languages: string[] | null;
  teaching_language_other_name: string;
  teaching_styles: string[] | null;
  cancellation_policy: string;
  coach_level_approved: string;
  sport_type: string;
  rating_count: number;
  avg_rating: number;
  free_cancel_days: number | undefined;
}

export interface CoachProfileRecord {
  profile: CoachProfileRow;
  media: CoachMediaItem[];
  resortItems: CoachResortItem[];
  avatarUrl: string | null;
}

export const readCoachMediaItem = (item: Fields): CoachMediaItem => ({
  id: textOf(item.id),
  video_type: textOf(item.video_type),
  source_type: textOf(item.source_type),
  source_url: textOf(item.source_url),
  url: textOf(item.url),
  review_status: textOf(item.review_status),
  updated_at: textOf(item.updated_at),
});

const listOrNull = (value: unknown) => (Array.isArray(value) ? textsOf(value) : null);

/** The database returns decimal columns as strings. */
const decimalOf = (value: unknown) => numberOf(Number(textOf(value))) ?? 0;

export const readCoachProfileRow = (row: Fields): CoachProfileRow => ({
  public_name: textOf(row.public_name),
  real_name: textOf(row.real_name),
  bio_zh: textOf(row.bio_zh),
  bio_en: textOf(row.bio_en),
  teaching_experience_years: decimalOf(row.teaching_experience_years),
  teaching_languages: listOrNull(row.teaching_languages),
  teaching_language_other_name: textOf(row.teaching_language_other_name),
  teaching_styles: listOrNull(row.teaching_styles),
  cancellation_policy: textOf(row.cancellation_policy),
  coach_level_approved: textOf(row.coach_level_approved),
  sport_type: textOf(row.sport_type),
  rating_count: decimalOf(row.rating_count),
  avg_rating: decimalOf(row.avg_rating),
  free_cancel_days: numberOf(row.free_cancel_days),
});

export const readCoachProfile = (response: Fields): CoachProfileRecord => ({
  profile: readCoachProfileRow(fieldsOf(response.profile)),
  media: recordsOf(response.media).map(readCoachMediaItem),
  resortItems: readCoachResortItems(response.resortItems),
  avatarUrl: textOrNull(response.avatarUrl),
});

export function fetchCoachProfile() {
  return readCoachRecord(readCoachProfile, `${COACH_API}/profile`);
}
