import type { MessageKey } from '@/i18n/catalogs/messageCatalog';
import type { Translate } from '@/i18n/I18nProvider';
import type { Locale } from '@/i18n/locales';

import type { CoachCertification, MobileCoachDetail } from '../../coachDetailTypes';

const MAX_LISTED = 6;

interface CredentialGroup {
  title: MessageKey;
  certifications: CoachCertification[];
}

/** The certifications that the page lists, grouped by sport. Empty groups are left out. */
export function credentialGroups({
  certifications,
  certificationGroups: { ski, snowboard },
}: Pick<MobileCoachDetail, 'certifications' | 'certificationGroups'>): CredentialGroup[] {
  const listed = certifications.slice(0, MAX_LISTED);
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

/** Returns a title such as "L2 CASI Level 2". */
export function certificationTitle({
  levelKey,
  level,
  org,
}: Pick<CoachCertification, 'levelKey' | 'level' | 'org'>): string {
  const shortLevel = levelKey ? levelKey.replace('level_', 'L') : level;
  return [shortLevel, org, level].filter(Boolean).join(' ');
}

/** Chinese names for the countries of the certifying bodies, by the name that the server uses. */
const CHINESE_COUNTRIES = new Map<string, Record<Exclude<Locale, 'en'>, string>>([
  ['Austria', { 'zh-CN': '奥地利', 'zh-TW': '奧地利' }],
  ['Canada', { 'zh-CN': '加拿大', 'zh-TW': '加拿大' }],
  ['NZL', { 'zh-CN': '新西兰', 'zh-TW': '紐西蘭' }],
  ['UK', { 'zh-CN': '英国', 'zh-TW': '英國' }],
  ['USA', { 'zh-CN': '美国', 'zh-TW': '美國' }],
]);

/** Returns the sport and the country of a certification, such as "SKI" and "Canada". */
export function certificationOrigin(
  { sport, country }: Pick<CoachCertification, 'sport' | 'country'>,
  t: Translate,
  locale: Locale,
): (string | undefined)[] {
  if (locale === 'en') return [sport?.toUpperCase(), country];
  return [
    sport && t(sport === 'ski' ? 'search.sportDouble' : 'search.sportSingle'),
    CHINESE_COUNTRIES.get(country)?.[locale] ?? country,
  ];
}

/** Adds the addresses of the pictures to the current certifications. */
export function withCertificateImages(
  certifications: CoachCertification[],
  addresses: ReadonlyMap<string, string>,
): CoachCertification[] {
  return certifications.map((certification) => {
    const fileUrl = addresses.get(certification.displayKey);
    return fileUrl ? { ...certification, fileUrl, imageLoadable: true } : certification;
  });
}
