/*
 * Picks one short text that tells the user why a coach suits their search. Each reason is a small
 * function that checks the coach against the search and returns either a translated text or a
 * falsy value. coachMatchReason tries them in a fixed order and stops at the first text, so a new
 * reason must be placed by its priority.
 */
import type { CoachSearchLanguage } from '@/domain/coachSearch';
import type { MessageKey } from '@/i18n/catalogs/messageCatalog';
import { fill } from '@/i18n/fill';
import type { Translate } from '@/i18n/I18nProvider';
import { textForCount } from '@/i18n/textForCount';

import type { CoachSearchItem } from '../coachTypes';
import { certificationText } from '../common/coachTexts';
import { lessonPrice } from '../common/lessonPrice';
import type { CoachSearchParams } from '../searchParams';

/** Out of 5. */
const HIGH_RATING = 4.8;

/**
 * Japanese has no label of its own here: a match on "ja" reads the same as a match on "other".
 */
const LANGUAGES: Record<CoachSearchLanguage, MessageKey> = {
  'zh-CN': 'language.zh-CN',
  'zh-TW': 'language.zh-TW',
  en: 'search.languageEnglish',
  ja: 'search.languageOther',
  other: 'search.languageOther',
};

/** Returns the first requested language that the coach teaches in. An entry may contain several. */
function matchedTeachingLanguage(
  requested: readonly CoachSearchLanguage[],
  taught: readonly string[],
  t: Translate,
): string | undefined {
  // Codes are compared with the start of each word: "en" matches "English" but not "French".
  const words = taught.flatMap((entry) => entry.toLowerCase().split(/[^a-z-]+/));
  // The order of the request decides, not that of the coach. For zh-TW, zh-CN, en and the entry
  // "en/zh-CN", the words are "en" and "zh-cn": zh-TW finds nothing, so zh-CN wins over en.
  const matched = requested.find((code) =>
    words.some((word) => word.startsWith(code.toLowerCase())),
  );
  return matched && t(LANGUAGES[matched]);
}

type Reason = (
  coach: CoachSearchItem,
  search: CoachSearchParams,
  t: Translate,
) => string | false | undefined;

const fitsTrip: Reason = ({ availableDaysInTrip: days = 0 }, { dateStart, locale }, t) =>
  Boolean(dateStart) && days > 0 && textForCount(t, locale, 'search.matchReasonDate', { days });

const speaksLanguage: Reason = ({ teachingLanguages = [] }, { languageCodes }, t) => {
  const language = matchedTeachingLanguage(languageCodes, teachingLanguages, t);
  return language && fill(t('search.matchReasonLanguageSpecific'), { language });
};

const fitsBudget: Reason = (coach, { minPrice, maxPrice, riders }, t) => {
  // Without this exit, the open bounds of 0 and Infinity would accept any coach who has a price.
  if (minPrice === undefined && maxPrice === undefined) return undefined;
  const price = lessonPrice(coach, riders)?.amount ?? 0;
  // A missing price became 0 above and must not pass as cheap, hence the check for more than 0.
  // Both bounds are inclusive.
  const isWithin = price > 0 && price >= (minPrice ?? 0) && price <= (maxPrice ?? Infinity);
  return isWithin && t('search.matchReasonBudget');
};

const teachesSport: Reason = (coach, { sportType }, t) => {
  // A coach for both sports fits either board type. Any other sportType in the search ends in
  // false below.
  if (!sportType || (coach.sportType !== sportType && coach.sportType !== 'both')) return undefined;
  if (sportType === 'single_board') return t('search.matchReasonSingleBoard');
  return sportType === 'double_board' && t('search.matchReasonDoubleBoard');
};

const isCertified: Reason = ({ topCertification: certification }, _search, t) => {
  // A certification without a usable text still counts, but with the generic wording.
  if (!certification) return undefined;
  const cert = certificationText(certification);
  return cert
    ? fill(t('search.matchReasonCertification'), { cert })
    : t('search.matchReasonCertified');
};

const isWellRated: Reason = ({ avgRating }, _search, t) =>
  avgRating >= HIGH_RATING && t('search.matchReasonRating');

/**
 * One of the two prices is enough; a price of 0 counts as none.
 */
const hasClearPrice: Reason = ({ pricingPending, privatePriceJpy, groupPriceJpy }, _search, t) =>
  !pricingPending && Boolean(privatePriceJpy || groupPriceJpy) && t('search.matchReasonPrice');

/** Reasons that match the user's own search come before general qualities of the coach. */
const REASONS = [
  fitsTrip,
  speaksLanguage,
  fitsBudget,
  teachesSport,
  isCertified,
  isWellRated,
  hasClearPrice,
];

/** Returns the first applicable reason why a coach matches the search, as a one-line text. */
export function coachMatchReason(
  coach: CoachSearchItem,
  search: CoachSearchParams,
  t: Translate,
): string | undefined {
  for (const reason of REASONS) {
    const text = reason(coach, search, t);
    if (text) return text;
  }
  return undefined;
}
