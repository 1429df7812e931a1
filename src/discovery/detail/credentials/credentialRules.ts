import type { MessageKey } from '@/i18n/catalogs/messageCatalog';

import type { CoachCertification, MobileCoachDetail } from '../../coachDetailTypes';

const MOST_LISTED = 6;

interface CredentialGroup {
  title: MessageKey;
  certifications: CoachCertification[];
}

/** The certifications that the page lists, by sport; groups without any are left out. */
export function credentialGroups({
  certifications,
  certificationGroups: { ski, snowboard },
}: Pick<MobileCoachDetail, 'certifications' | 'certificationGroups'>): CredentialGroup[] {
  const listed = certifications.slice(0, MOST_LISTED);
  const among = (group: CoachCertification[]) => {
    const keys = new Set(group.map(({ displayKey }) => displayKey));
    return (certification: CoachCertification) => keys.has(certification.displayKey);
  };
  const isListed = among(listed);
  const isOfSport = among([...ski, ...snowboard]);
  const groups: CredentialGroup[] = [
    { title: 'search.detailCertGroupSki', certifications: ski.filter(isListed) },
    { title: 'search.detailCertGroupSnowboard', certifications: snowboard.filter(isListed) },
    {
      title: 'search.detailCertGroupOther',
      certifications: listed.filter((certification) => !isOfSport(certification)),
    },
  ];
  return groups.filter((group) => group.certifications.length > 0);
}

/** As "L2 CASI Level 2". */
export function certificationTitle({
  levelKey,
  level,
  org,
}: Pick<CoachCertification, 'levelKey' | 'level' | 'org'>): string {
  const shortLevel = levelKey ? levelKey.replace('level_', 'L') : level;
  return [shortLevel, org, level].filter(Boolean).join(' ');
}

/** Adds the pictures' addresses to the certifications that are there by now. */
export function withCertificateImages(
  certifications: CoachCertification[],
  addresses: ReadonlyMap<string, string>,
): CoachCertification[] {
  return certifications.map((certification) => {
    const fileUrl = addresses.get(certification.displayKey);
    return fileUrl ? { ...certification, fileUrl, imageLoadable: true } : certification;
  });
}
