/*
 * Builds sample coaches by laying a few application details, and for the approved one a full
 * profile, over the blank record from `newCoach`; each call makes new records, so changes to one
 * set do not reach another.
 */
import { certified } from '../certifications';
import { people, type Person } from '../people';
import { RESORTS } from '../resorts';
import { type Coach, newCoach, type Standing } from './coach';
import { mediaOf } from './coachFiles';

/**
 * The spread must come first, or the blank values would overwrite these. The public name stays
 * empty; only the legal name is filled in.
 */
const applicant = ({ id, name }: Person, standing: Standing, nationality: string): Coach => ({
  ...newCoach(id),
  standing,
  legalName: name,
  nationality,
  sport: 'double_board',
  level: 'level_2',
});

function approvedApplicant(): Coach {
  const coach: Coach = {
    ...applicant(people.approvedCoach, 'approved', 'KR'),
    name: people.approvedCoach.name,
    years: 5,
    languages: ['en', 'other'],
    otherLanguage: 'Korean',
    styles: ['piste_lessons', 'carving'],
    resorts: [RESORTS.furano],
    cancellationPolicy: 'standard',
    certifications: [certified('ski', 'level_2', 'CSIA')],
    bio: {
      en: 'Five winters in Pyeongchang, and now my first in Furano. I like teaching adults who think that they started too late: we go at your pace, and stop for photos.',
    },
    look: {
      skin: 'light',
      hair: 'brown',
      cut: 'long',
      wear: 'bobble',
      jacket: 'violet',
      backdrop: 'mint',
    },
    pictures: 3,
  };
  // `mediaOf` creates the samples, stores them on the coach and sorts them by slot, so the last
  // one here is photo 3. Changing it in place is enough, and `publishedMediaOf` then returns only
  // photos 1 and 2.
  const newest = mediaOf(coach).at(-1);
  if (newest) newest.review = 'pending';
  return coach;
}

/** One coach for each stage between registering and the first booking. */
export const applicants = (): Coach[] => [
  newCoach(people.newCoach.id),
  applicant(people.pendingCoach, 'pending', 'DE'),
  applicant(people.rejectedCoach, 'rejected', 'IT'),
  approvedApplicant(),
  applicant(people.bannedCoach, 'banned', 'GB'),
];
