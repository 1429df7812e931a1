/*
 * Holds the accepted teaching qualifications in a table and looks up single entries for coaches.
 * The constants carry what stays the same for a body at each level, and the table adds the level
 * name to them. A lookup copies the matching entry and adds the sport and level key under which it
 * was found.
 */
import type { CoachSearchLevel } from '../../src/domain/coachSearch';

export type CertificateSport = 'ski' | 'snowboard';

/** A teaching qualification, in the words of the organisation that issues it. */
export interface Certification {
  org: string;
  level: string;
  country: string;
  flag: string;
}

const BASI = { org: 'BASI', country: 'UK', flag: '🇬🇧' };
const CSIA = { org: 'CSIA', country: 'Canada', flag: '🇨🇦' };
const SIA = { org: 'SIA', country: 'Austria', flag: '🇦🇹' };
const SBINZ = { org: 'SBINZ', country: 'NZL', flag: '🇳🇿' };
const PSIA = { org: 'PSIA-AASI', country: 'USA', flag: '🇺🇸' };
const AASI = { org: 'AASI', country: 'USA', flag: '🇺🇸' };

/**
 * Writes levels in Arabic digits: numbered(2, CSIA) gives one entry, "Level 2". PSIA and AASI have
 * Roman numerals, so the table spells them out.
 */
const numbered = (level: number, ...bodies: Omit<Certification, 'level'>[]): Certification[] =>
  bodies.map((body) => ({ ...body, level: `Level ${level}` }));

/** The accepted qualifications, by sport and by the level that they correspond to here. */
export const CERTIFICATIONS: Record<CertificateSport, Record<CoachSearchLevel, Certification[]>> = {
  ski: {
    level_1: [{ ...PSIA, level: 'Level I' }, ...numbered(1, CSIA, BASI, SIA)],
    level_2: [{ ...PSIA, level: 'Level II' }, ...numbered(2, CSIA, BASI, SIA)],
    level_3: [
      { ...PSIA, level: 'Level III' },
      ...numbered(3, CSIA, BASI, SIA),
      ...numbered(4, BASI),
    ],
  },
  snowboard: {
    level_1: [{ ...AASI, level: 'Level I' }, ...numbered(1, CSIA, SBINZ, BASI)],
    level_2: [{ ...AASI, level: 'Level II' }, ...numbered(2, CSIA, SBINZ, BASI)],
    level_3: [
      { ...AASI, level: 'Level III' },
      ...numbered(3, CSIA, SBINZ, BASI),
      ...numbered(4, CSIA, BASI),
    ],
  },
};

/** A coach's own qualification. */
export interface HeldCertification extends Certification {
  sport: CertificateSport;
  levelKey: CoachSearchLevel;
}

export function certified(
  sport: CertificateSport,
  levelKey: CoachSearchLevel,
  org: string,
): HeldCertification {
  // The first match wins, so the order within a level matters: for BASI, ski and level_3 this
  // finds Level 3, not the Level 4 entry after it. The name must match exactly: PSIA is stored as
  // "PSIA-AASI".
  const found = CERTIFICATIONS[sport][levelKey].find((entry) => entry.org === org);
  if (!found) throw new Error(`${org} has no ${sport} qualification of ${levelKey}`);
  return { sport, levelKey, ...found };
}
