import type { CoachSearchSport } from '@/domain/coachSearch';
import type { PublicCertification } from '@/domain/publicCertifications';

/** What a coach charges at one resort, in the currency in which the coach is paid there. */
export interface SearchResortPricing {
  id: string;
  name: string;
  settlementCurrency?: string | undefined;
  /** For one lesson hour. */
  privatePrice?: number | undefined;
  /** For one person and hour. */
  groupPrice: number | null;
  groupPriceMinRiders?: number | undefined;
  groupPriceMaxRiders?: number | undefined;
  pricingConfirmed: boolean;
}

/** One coach of a list: of search results, or of the saved coaches, which say less. */
export interface CoachSearchItem {
  coachId: string;
  publicName: string;
  avatarUrl: string;
  sportType: CoachSearchSport;
  /** "level_1" to "level_3"; empty or absent when the coach has none. */
  coachLevel?: string | undefined;
  privatePriceJpy?: number | undefined;
  groupPriceJpy?: number | undefined;
  groupPriceMinRiders?: number | undefined;
  groupPriceMaxRiders?: number | undefined;
  /** Out of 5; 0 for a coach without reviews. */
  avgRating: number;
  ratingCount: number;
  /** Absent when the list does not say them. */
  teachingLanguages?: string[] | undefined;
  teachingStyles?: string[] | undefined;
  supportedResorts?: SearchResortPricing[] | undefined;
  /** The price at a resort in question is not confirmed yet, so none is given. */
  pricingPending?: boolean | undefined;
  /** Null for a coach without one, absent when nobody asked for it. */
  topCertification?: PublicCertification | null | undefined;
  /** On how many of the searched days the coach can teach. */
  availableDaysInTrip?: number | undefined;
}
