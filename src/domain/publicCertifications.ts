import { COACH_SEARCH_LEVELS, type CoachSearchLevel } from './coachSearch';
import { fieldsOf, oneOf } from './fields';

/**
 * All certifications that may be shown, each as sport, level key, certifying body, its level and
 * country.
 */
const RECOGNISED = new Set([
  'ski|level_1|PSIA-AASI|Level I|USA',
  'ski|level_1|CSIA|Level 1|Canada',
  'ski|level_1|BASI|Level 1|UK',
  'ski|level_1|SIA|Level 1|Austria',
  'ski|level_2|PSIA-AASI|Level II|USA',
  'ski|level_2|CSIA|Level 2|Canada',
  'ski|level_2|BASI|Level 2|UK',
  'ski|level_2|SIA|Level 2|Austria',
  'ski|level_3|PSIA-AASI|Level III|USA',
  'ski|level_3|CSIA|Level 3|Canada',
  'ski|level_3|BASI|Level 3|UK',
  'ski|level_3|BASI|Level 4|UK',
  'ski|level_3|SIA|Level 3|Austria',
  'snowboard|level_1|AASI|Level I|USA',
  'snowboard|level_1|CSIA|Level 1|Canada',
  'snowboard|level_1|SBINZ|Level 1|NZL',
  'snowboard|level_1|BASI|Level 1|UK',
  'snowboard|level_2|AASI|Level II|USA',
  'snowboard|level_2|CSIA|Level 2|Canada',
  'snowboard|level_2|SBINZ|Level 2|NZL',
  'snowboard|level_2|BASI|Level 2|UK',
  'snowboard|level_3|AASI|Level III|USA',
  'snowboard|level_3|CSIA|Level 3|Canada',
  'snowboard|level_3|CSIA|Level 4|Canada',
  'snowboard|level_3|SBINZ|Level 3|NZL',
  'snowboard|level_3|BASI|Level 3|UK',
  'snowboard|level_3|BASI|Level 4|UK',
]);

const SPORTS = ['ski', 'snowboard'] as const;

/** A country's flag consists of two regional indicator characters. */
const FLAG = /^[\u{1f1e6}-\u{1f1ff}]{2}$/u;

export interface PublicCertification {
  displayKey: string;
  org: string;
  level: string;
  country: string;
  flag: string;
  levelKey: CoachSearchLevel;
  sport: (typeof SPORTS)[number];
  matched: true;
}

function trimmed(value: unknown): string {
  return typeof value === 'string' ? value.trim() : '';
}

/**
 * Returns a coach's certification as it is shown to the public, from a row of the search service
 * and the row's position; null if the service has not matched it or it is not recognised here.
 */
export function normalizePublicCertificationProjection(
  row: unknown,
  position: number,
): PublicCertification | null {
  const fields = fieldsOf(row);
  const sport = oneOf(SPORTS, fields.sport);
  const levelKey = oneOf(COACH_SEARCH_LEVELS, fields.level_key);
  const org = trimmed(fields.org);
  const level = trimmed(fields.level);
  const country = trimmed(fields.country);
  const flag = trimmed(fields.flag);
  const isRecognised = RECOGNISED.has([sport, levelKey, org, level, country].join('|'));
  if (fields.matched !== true || !sport || !levelKey || !isRecognised || !FLAG.test(flag)) {
    return null;
  }
  const displayKey = `cert-display-${position + 1}`;
  return { displayKey, org, level, country, flag, levelKey, sport, matched: true };
}
