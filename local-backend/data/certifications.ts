import type { CoachSearchLevel } from '../../src/domain/coachSearch';

export type CertificateSport = 'ski' | 'snowboard';

/** A teaching qualification as its organisation names it. */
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

/** The qualifications that count, by sport and by the level that they stand for here. */
export const CERTIFICATIONS: Record<CertificateSport, Record<CoachSearchLevel, Certification[]>> = {
  ski: {
    level_1: [
      { ...PSIA, level: 'Level I' },
      ...[CSIA, BASI, SIA].map((body) => ({ ...body, level: 'Level 1' })),
    ],
    level_2: [
      { ...PSIA, level: 'Level II' },
      ...[CSIA, BASI, SIA].map((body) => ({ ...body, level: 'Level 2' })),
    ],
    level_3: [
      { ...PSIA, level: 'Level III' },
      ...[CSIA, BASI, SIA].map((body) => ({ ...body, level: 'Level 3' })),
      { ...BASI, level: 'Level 4' },
    ],
  },
  snowboard: {
    level_1: [
      { ...AASI, level: 'Level I' },
      ...[CSIA, SBINZ, BASI].map((body) => ({ ...body, level: 'Level 1' })),
    ],
    level_2: [
      { ...AASI, level: 'Level II' },
      ...[CSIA, SBINZ, BASI].map((body) => ({ ...body, level: 'Level 2' })),
    ],
    level_3: [
      { ...AASI, level: 'Level III' },
      ...[CSIA, SBINZ, BASI].map((body) => ({ ...body, level: 'Level 3' })),
      ...[CSIA, BASI].map((body) => ({ ...body, level: 'Level 4' })),
    ],
  },
};

/** One that a coach holds. */
export interface HeldCertification extends Certification {
  sport: CertificateSport;
  levelKey: CoachSearchLevel;
}

export function certified(
  sport: CertificateSport,
  levelKey: CoachSearchLevel,
  org: string,
): HeldCertification {
  const found = CERTIFICATIONS[sport][levelKey].find((entry) => entry.org === org);
  if (!found) throw new Error(`${org} has no ${sport} qualification of ${levelKey}`);
  return { sport, levelKey, ...found };
}
