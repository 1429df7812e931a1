import type { CoachSearchSport } from '@/domain/coachSearch';

import type { SearchResortPricing } from './coachTypes';

/** One picture or video in the gallery of a coach's page. */
export interface CoachDetailMediaItem {
  id: string;
  /** The address in its normalized form. */
  sourceUrl: string;
  /** "youtube", "bilibili" or "upload", in any case. */
  sourceType: string;
  thumbnailUrl?: string | undefined;
  kind: 'image' | 'video';
}

/** The price that fits the searched number of riders. */
export interface ContextPrice {
  amount: number;
  currency: string;
  unit: 'hour' | 'person_hour';
  kind: 'private' | 'group';
  pricingConfirmed: true;
}

export interface CoachCertification {
  displayKey: string;
  org: string;
  level: string;
  country: string;
  flag: string;
  levelKey?: string | undefined;
  sport?: string | undefined;
  matched: boolean;
  hasImage: boolean;
  imageLoadable: boolean;
  expired: boolean;
  /** The signed address of the picture, once it has been requested. */
  fileUrl?: string | undefined;
}

/** The aspects that a review rates separately, in display order. */
export const REVIEW_DIMENSIONS = [
  'teaching_quality',
  'safety',
  'communication',
  'professionalism',
  'interesting',
] as const;

export type ReviewDimension = (typeof REVIEW_DIMENSIONS)[number];

export interface CoachReviewItem {
  id: string;
  /** Out of 10. */
  overallScore: number;
  content: string;
  studentName: string;
  studentAvatarUrl?: string | undefined;
  createdAt: string;
  coachReply?: { content: string } | undefined;
}

export interface CoachReviewsPage {
  reviews: CoachReviewItem[];
  page: number;
  pageSize: number;
  total: number;
  hasMore: boolean;
}

export interface CoachReviewsSummary {
  total: number;
  /** Out of 5, like the coach's average rating; absent without reviews. */
  average?: number | undefined;
  /** Out of 10. */
  dimensionAverages: Partial<Record<ReviewDimension, number>>;
  recent: CoachReviewItem[];
  page: number;
  pageSize: number;
  hasMore: boolean;
}

/** A coach's public page. */
export interface MobileCoachDetail {
  coachId: string;
  publicName: string;
  avatarUrl: string;
  bio?: string | undefined;
  nationality?: string | undefined;
  sportType: CoachSearchSport;
  coachLevel?: string | undefined;
  teachingExperienceYears?: number | undefined;
  teachingLanguages: string[];
  /** The name of the language that the code "other" stands for. */
  teachingLanguageOtherName?: string | undefined;
  teachingStyles: string[];
  /** Out of 5; 0 for a coach without reviews. */
  avgRating: number;
  ratingCount: number;
  supportedResorts?: SearchResortPricing[] | undefined;
  /** The resort that the search asks for, if only one of the coach's resorts fits. */
  searchedResortId?: string | undefined;

  /** True when the price at the resort is not confirmed yet; the prices are then absent. */
  pricingPending: boolean;
  displayPrivateHourly?: { amount: number; currency: string } | undefined;
  displayGroupHourly?:
    | {
        amount: number;
        currency: string;
        minRiders?: number | undefined;
        maxRiders?: number | undefined;
      }
    | undefined;
  privatePriceJpy?: number | undefined;
  groupPriceJpy?: number | undefined;
  groupPriceMinRiders?: number | undefined;
  groupPriceMaxRiders?: number | undefined;
  contextPrice?: ContextPrice | undefined;

  media: CoachDetailMediaItem[];

  showCertificateSection: boolean;
  showCertificateImages: boolean;
  certifications: CoachCertification[];
  certificationGroups: { ski: CoachCertification[]; snowboard: CoachCertification[] };
  trustSummary: {
    verifiedCertificateCount: number;
    activeCertificateCount: number;
    /** The number of certifications for each level key. */
    levelCounts: Record<string, number>;
    topCertification?: CoachCertification | undefined;
    identityVerified: true;
  };

  reviewsSummary: CoachReviewsSummary;

  /** The number of days in the searched range on which the coach is available. */
  availableDaysInTrip?: number | undefined;
  ctaState: { hasAvailability: boolean; availableDaysInTrip?: number | undefined };
}
