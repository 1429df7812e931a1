/*
 * Chooses between the translated text of a key and its English singular, by passing both to
 * `textForCount` with the locale and the count.
 */
import type { MessageKey } from '@/i18n/catalogs/messageCatalog';
import type { Translate } from '@/i18n/I18nProvider';
import type { Locale } from '@/i18n/locales';
import { textForCount } from '@/i18n/singular';

/**
 * `satisfies` checks that each key is a message key but keeps the exact set of keys, so
 * `pluralized` accepts only keys that have a singular here. Some entries, such as 'coach', are the
 * bare noun without a placeholder for the number.
 */
const ENGLISH_SINGULARS = {
  'navigation.search.destinationCoachCount': '{count} coach',
  'search.detailAvailabilityTripHint': '{days} day may fit your trip',
  'search.detailExperienceYears': '{years} year teaching experience',
  'search.detailReviewsBody': '{rating} average from {count} review',
  'search.detailTrustBody': '{count} teaching credential verified by the platform.',
  'search.detailVerifiedCredentialCountShort': '{count} credential verified',
  'search.matchDaysCompact': '{days} day matches',
  'search.matchDaysInTrip': 'Matches {days} day in your trip',
  'search.matchReasonDate': 'Matches {days} day of your trip',
  'search.priceMostAvailable': '{range} has {count} coach available',
  'search.resultsCount': 'coach',
  'search.reviews': 'review',
  'search.ridersShort': 'rider',
  'search.viewCoachCount': 'View {count} coach',
} satisfies Partial<Record<MessageKey, string>>;

/** Returns a text in the singular or plural form. Its placeholders are not filled in yet. */
export function pluralized(
  t: Translate,
  locale: Locale,
  key: keyof typeof ENGLISH_SINGULARS,
  count: number,
): string {
  // `t` is called without values, so both candidates still have their placeholders.
  return textForCount(locale, count, t(key), ENGLISH_SINGULARS[key]);
}
