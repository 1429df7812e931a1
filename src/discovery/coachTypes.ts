import type { CoachSearchSport } from '@/domain/coachSearch';
import type { PublicCertification } from '@/domain/publicCertifications';

/** A coach's prices at one resort, in the currency in which the coach is paid there. */
export interface SearchResortPricing {
  id: string;
  name: string;
  settlementCurrency?: string | undefined;
  /** Per lesson hour. */
  privatePrice?: number | undefined;
  /** Per person and hour. */
  groupPrice: number | null;
  groupPriceMinRiders?: number | undefined;
  groupPriceMaxRiders?: number | undefined;
  pricingConfirmed: boolean;
}

/** One coach in a list. Lists of saved coaches include fewer fields than search results. */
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
  /** Absent when the list does not include languages. */
  teachingLanguages?: string[] | undefined;
  teachingStyles?: string[] | undefined;
  supportedResorts?: SearchResortPricing[] | undefined;
  /** True when the price at a resort is not confirmed yet; the prices are then absent. */
  pricingPending?: boolean | undefined;
  /** Null when the coach has none; absent when it was not requested. */
  topCertification?: PublicCertification | null | undefined;
  /** The number of days in the searched range on which the coach is available. */
  availableDaysInTrip?: number | undefined;
}
