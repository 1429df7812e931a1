import { COACH_SEARCH_STYLES, coachSportOf } from '@/domain/coachSearch';
import { countOf, numberOf, textOf, textsOf, type Fields } from '@/domain/fields';
import { defaultSystemAvatarUrl } from '@/runtime/media/systemAvatars';
import { resolveWebAssetUrl } from '@/runtime/network/webUrls';

import type { CoachSearchItem, SearchResortPricing } from '../coachTypes';
import type { CoachSearchParams } from '../searchParams';
import type { CoachSearchEnrichment } from './coachEnrichment';

/** Reads one coach from a row of search results and the additional data for the page. */
export function readCoachSearchItem(
  row: Fields,
  { avatars, resorts, certifications }: CoachSearchEnrichment,
  params: CoachSearchParams,
): CoachSearchItem {
  const coachId = textOf(row.user_id);
  const styles = new Set(textsOf(row.teaching_styles).map((style) => style.trim()));
  const teachingStyles = [...styles].filter((style) =>
    COACH_SEARCH_STYLES.some((known) => known === style),
  );
  const supportedResorts = resorts.get(coachId);
  return {
    coachId,
    publicName: textOf(row.public_name).trim(),
    avatarUrl: avatars.get(coachId) || resolveWebAssetUrl(defaultSystemAvatarUrl(coachId)),
    sportType: coachSportOf(row.sport_type),
    coachLevel: textOf(row.coach_level_approved),
    avgRating: countOf(row.avg_rating),
    ratingCount: countOf(row.rating_count),
    teachingLanguages: textsOf(row.teaching_languages),
    teachingStyles: teachingStyles.length > 0 ? teachingStyles : undefined,
    supportedResorts,
    ...pricesFor(row, supportedResorts ?? [], params.resortIds),
    topCertification: params.includeTopCertification
      ? (certifications.get(coachId) ?? null)
      : undefined,
    availableDaysInTrip: numberOf(row.match_days),
  };
}

/**
 * Lists compare coaches, so they only show a price if every relevant resort has a confirmed one. A
 * coach's own page shows the price at a single resort.
 */
function pricesFor(row: Fields, resorts: SearchResortPricing[], searchedIds: string[]) {
  const searched = resorts.filter(({ id }) => searchedIds.includes(id));
  const inQuestion = searched.length > 0 ? searched : resorts;
  const pricingPending = inQuestion.some(({ pricingConfirmed }) => !pricingConfirmed);

  const [resort] = inQuestion;
  // Prices in other currencies cannot be compared. The row contains the coach's prices in yen.
  const inYen = resort?.settlementCurrency === 'JPY' ? resort : undefined;
  const privatePriceJpy = inYen?.privatePrice ?? numberOf(row.min_private_price_jpy);
  const groupPriceJpy = inYen?.groupPrice ?? numberOf(row.group_price_jpy);
  return {
    pricingPending,
    privatePriceJpy: pricingPending ? undefined : privatePriceJpy,
    groupPriceJpy: pricingPending ? undefined : groupPriceJpy,
    groupPriceMinRiders: resort?.groupPriceMinRiders ?? numberOf(row.min_group_size),
    groupPriceMaxRiders: resort?.groupPriceMaxRiders ?? numberOf(row.max_group_size),
  };
}
