/*
 * Turns the certificates in a server response into the credentials part of a coach's page. The
 * records are read and sorted once, and the groups by sport, the counts by level and the top
 * certification are all derived from that one sorted list. A change to the sort order therefore
 * also changes which certification is on top.
 */
import { fieldsOf, recordsOf, textOf } from '@/domain/fields';

import type { CoachCertification, MobileCoachDetail } from '../coachDetailTypes';

const SPORTS = ['ski', 'snowboard'];
/**
 * Listed from high to low, because the index in this list is the sort rank.
 */
const LEVELS = ['level_3', 'level_2', 'level_1'];

/** The position of a value among the known ones. Unknown values come last. */
function rank(known: string[], value: string | undefined): number {
  // An unknown level gets rank 3 here, one more than level_1; the -1 of findIndex would put it
  // first.
  const place = known.findIndex((entry) => entry === value);
  return place < 0 ? known.length : place;
}

/** Sorts valid certifications first, then by sport, then by level from high to low. */
function compareCertifications(a: CoachCertification, b: CoachCertification): number {
  return (
    Number(a.expired) - Number(b.expired) ||
    rank(SPORTS, a.sport) - rank(SPORTS, b.sport) ||
    rank(LEVELS, a.levelKey) - rank(LEVELS, b.levelKey)
  );
}

function readCertifications(certificates: unknown): CoachCertification[] {
  return recordsOf(certificates)
    .filter(({ display }) => typeof display === 'object' && display !== null)
    .map((certificate) => {
      const display = fieldsOf(certificate.display);
      return {
        displayKey: textOf(certificate.displayKey),
        org: textOf(display.org),
        level: textOf(display.level),
        country: textOf(display.country),
        flag: textOf(display.flag),
        levelKey: textOf(display.levelKey) || undefined,
        sport: textOf(display.sport) || undefined,
        matched: display.matched === true,
        // The server does not report which certificates have a picture.
        hasImage: false,
        imageLoadable: false,
        expired: false,
      };
    })
    .sort(compareCertifications);
}

type Credentials = Pick<
  MobileCoachDetail,
  'certifications' | 'certificationGroups' | 'trustSummary'
>;

export function readCredentials(certificates: unknown): Credentials {
  const certifications = readCertifications(certificates);
  // A certification with another sport, or none, is in the full list but in neither group.
  const ofSport = (sport: string) => certifications.filter((entry) => entry.sport === sport);

  const levelCounts: Record<string, number> = {};
  for (const { levelKey } of certifications) {
    // Certifications without a level are left out of these counts, so the counts can add up to
    // less than the total.
    if (levelKey) levelCounts[levelKey] = (levelCounts[levelKey] ?? 0) + 1;
  }

  // The first entry is the top one, and sport is compared before level: a level_1 for ski comes
  // ahead of a level_3 for snowboard. With no certifications it is undefined.
  return {
    certifications,
    certificationGroups: { ski: ofSport('ski'), snowboard: ofSport('snowboard') },
    trustSummary: {
      verifiedCertificateCount: certifications.length,
      activeCertificateCount: certifications.length,
      levelCounts,
      topCertification: certifications[0],
      identityVerified: true,
    },
  };
}
