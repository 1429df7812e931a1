/*
 * Builds the data of a coach's page from one server response. The readers for resorts, prices,
 * media, certificates and reviews each handle their part of the response, and the results are
 * merged into one object. The search from which the page was opened affects the resort that is
 * marked as searched and the prices shown. Missing fields get a fallback or stay undefined, so an
 * incomplete response still gives a page.
 */
import { coachSportOf } from '@/domain/coachSearch';
import { countOf, fieldsOf, numberOf, textOf, textsOf, type Fields } from '@/domain/fields';
import type { Locale } from '@/i18n/locales';
import type { CoachSearchRouteParams } from '@/navigation/routes';
import { defaultSystemAvatarUrl } from '@/runtime/media/systemAvatars';
import { resolveWebAssetUrl } from '@/runtime/network/webUrls';

import {
  REVIEW_DIMENSIONS,
  type CoachReviewsSummary,
  type MobileCoachDetail,
} from '../coachDetailTypes';
import { readCredentials } from './coachCertifications';
import { pricesAt, readSupportedResorts, searchedResorts } from './coachDetailPrices';
import { readCoachMedia } from './coachMedia';
import { readReviews, REVIEW_PAGE_SIZE } from './coachReviews';

/** Reads a coach's page from a server response, for the search from which it was opened. */
export function readCoachDetail(
  page: Fields,
  search: CoachSearchRouteParams = {},
  locale: Locale,
): MobileCoachDetail {
  const coachId = textOf(page.coachId);
  const supportedResorts = readSupportedResorts(page.supportedResorts);
  const searched = searchedResorts(supportedResorts, search, locale);
  const availableDaysInTrip = numberOf(page.availableDaysInTrip);
  // Prices come from the first resort that the search asks for, or else from the coach's first
  // resort; without resorts they are pending. The searched resort is named just when there is
  // exactly one, so a keyword that matches two resorts still gives a price but no
  // searchedResortId. The certificate section shows unless the server sends false, while the
  // certificate images need an explicit true.
  return {
    coachId,
    publicName: textOf(page.publicName),
    avatarUrl: resolveWebAssetUrl(textOf(page.avatarUrl) || defaultSystemAvatarUrl(coachId)),
    bio: textOf(page.bio) || undefined,
    nationality: textOf(page.nationality) || undefined,
    sportType: coachSportOf(page.sportType),
    coachLevel: textOf(page.coachLevel) || undefined,
    teachingExperienceYears: numberOf(page.teachingExperienceYears),
    teachingLanguages: textsOf(page.teachingLanguages),
    teachingLanguageOtherName: textOf(page.teachingLanguageOtherName) || undefined,
    teachingStyles: textsOf(page.teachingStyles),
    avgRating: countOf(page.avgRating),
    ratingCount: countOf(page.ratingCount),
    supportedResorts: supportedResorts.length > 0 ? supportedResorts : undefined,
    searchedResortId: searched.length === 1 ? searched[0]?.id : undefined,
    ...pricesAt(searched[0] ?? supportedResorts[0], search.riders),
    media: readCoachMedia(page.videos, coachId),
    showCertificateSection: page.showCertificateSection !== false,
    showCertificateImages: page.showCertificateImages === true,
    ...readCredentials(page.certificates),
    reviewsSummary: readReviewsSummary(page),
    availableDaysInTrip,
    ctaState: { hasAvailability: page.hasAvailability === true, availableDaysInTrip },
  };
}

function readReviewsSummary(page: Fields): CoachReviewsSummary {
  // The number of ratings stands in if the server sends no review total.
  const total = numberOf(page.reviewTotal) ?? countOf(page.ratingCount);
  const number = numberOf(page.reviewPage) ?? 1;
  const pageSize = numberOf(page.reviewPageSize) ?? REVIEW_PAGE_SIZE;
  // More reviews exist if the pages up to this one hold fewer than the total: with 10 on a page,
  // page 2 of 20 reviews is the last, but with 21 there is another.
  return {
    total,
    average: numberOf(page.avgRating),
    dimensionAverages: readDimensionAverages(fieldsOf(page.sidebarDimensionAverages)),
    recent: readReviews(page.reviews).map((review) => ({
      ...review,
      studentAvatarUrl: resolveWebAssetUrl(review.studentAvatarUrl) || undefined,
    })),
    page: number,
    pageSize,
    hasMore: number * pageSize < total,
  };
}

function readDimensionAverages(averages: Fields): CoachReviewsSummary['dimensionAverages'] {
  const known: CoachReviewsSummary['dimensionAverages'] = {};
  for (const dimension of REVIEW_DIMENSIONS) {
    // A missing dimension becomes NaN, which fails both comparisons and is skipped. A numeric
    // string such as "8.5" is converted and kept.
    const average = Number(averages[dimension]);
    if (average >= 0 && average <= 10) known[dimension] = average;
  }
  return known;
}
