/*
 * Holds the rules of the review form as pure functions. A form starts from `formOfReview` or
 * `formOfDraft`, changes through `changeScore` and `toggleTag`, and leaves through `submissionOf`.
 * Stars are halved on the way in and doubled on the way out. The changing functions return copies,
 * so an earlier form stays intact.
 */
import { REVIEW_DIMENSIONS } from '@/discovery/coachDetailTypes';
import { clamp } from '@/domain/clamp';
import { fieldsOf, isRecord, textsOf } from '@/domain/fields';
import type { MessageCatalog } from '@/i18n/catalogs/messageCatalog';

import type { ReviewSubmission, SavedReview } from '../reviewRecords';

/** The values of the form. Scores are from 1 to 5 stars; the server uses twice that number. */
export interface ReviewDraft {
  /**
   * Null means not rated yet, which is different from the lowest score of 1.
   */
  score: number | null;
  /**
   * May hold keys outside `REVIEW_DIMENSIONS` when the form comes from a saved review.
   */
  dimensions: Record<string, number>;
  /** In the order in which they were selected. */
  tags: string[];
  content: string;
  detailsExpanded: boolean;
}

export const REVIEW_MAX_LENGTH = 500;

/**
 * One shared object, so it must not be changed in place.
 */
export const EMPTY_REVIEW: ReviewDraft = {
  score: null,
  dimensions: {},
  tags: [],
  content: '',
  detailsExpanded: false,
};

/**
 * The keys are the codes kept in `tags` and sent with the review; the values name the texts to
 * display. Renaming a key would make `changeScore` drop that tag from forms that already contain
 * it.
 */
const REVIEW_TAG_BANDS = {
  positive: {
    pro_detail: 'kwProDetail',
    encouraging: 'kwEncouraging',
    form_correction: 'kwFormCorrection',
    safety_minded: 'kwSafetyMinded',
    punctual: 'kwPunctual',
    clear_communication: 'kwClearCommunication',
  },
  neutral: {
    as_expected: 'kwAsExpected',
    good_basics: 'kwGoodBasics',
    communication_ok: 'kwCommunicationOk',
    pace_average: 'kwPaceAverage',
  },
  improvement: {
    late: 'kwLate',
    communication_issue: 'kwCommunicationIssue',
    teaching_issue: 'kwTeachingIssue',
    safety_concern: 'kwSafetyConcern',
    lesson_incomplete: 'kwLessonIncomplete',
  },
} as const;

/**
 * A missing score is not low, so an unrated form gets no support hint.
 */
export const isLowScore = (score: number | null) => score !== null && score <= 2;

type ReviewText = keyof MessageCatalog['orders']['review'];

/** Returns the tags for a number of stars, as a map from their codes to the names of their texts. */
export function tagsFor(score: number): Record<string, ReviewText> {
  if (isLowScore(score)) return REVIEW_TAG_BANDS.improvement;
  return score === 3 ? REVIEW_TAG_BANDS.neutral : REVIEW_TAG_BANDS.positive;
}

/**
 * Drops tags that the new score does not offer: `punctual` survives a change from 4 to 5, but not
 * from 4 to 3. `Object.hasOwn` keeps inherited names such as `toString` from counting as tags.
 */
export function changeScore(form: ReviewDraft, score: number): ReviewDraft {
  return { ...form, score, tags: form.tags.filter((tag) => Object.hasOwn(tagsFor(score), tag)) };
}

/**
 * Adds a new tag at the end, which keeps the order of selection.
 */
export function toggleTag(form: ReviewDraft, tag: string): ReviewDraft {
  const { tags } = form;
  return { ...form, tags: tags.includes(tag) ? tags.filter((one) => one !== tag) : [...tags, tag] };
}

function normalizeReviewStarScore(value: unknown): number | null {
  // `Number` turns null and an empty string into 0, which the clamp would raise to 1 star. Mapping
  // both to NaN first makes them unrated instead.
  const stars = (value ?? '') === '' ? NaN : Number(value);
  return Number.isFinite(stars) ? clamp(Math.round(stars), 1, 5) : null;
}

/**
 * Copies only the known dimensions, and leaves out a key without a valid score rather than storing
 * null.
 */
function normalizeReviewDimensions(value: unknown): Record<string, number> {
  const dimensions: Record<string, number> = {};
  for (const key of REVIEW_DIMENSIONS) {
    const stars = isRecord(value) ? normalizeReviewStarScore(value[key]) : null;
    if (stars !== null) dimensions[key] = stars;
  }
  return dimensions;
}

/** Reads a stored draft, which may be invalid. */
export function formOfDraft(stored: unknown): ReviewDraft {
  const { score, dimensions, tags, content, detailsExpanded } = fieldsOf(stored);
  return {
    score: normalizeReviewStarScore(score),
    dimensions: normalizeReviewDimensions(dimensions),
    tags: textsOf(tags),
    content: typeof content === 'string' ? content.slice(0, REVIEW_MAX_LENGTH) : '',
    detailsExpanded: Boolean(detailsExpanded),
  };
}

const mapScores = (scores: Record<string, number>, change: (score: number) => number) =>
  Object.fromEntries(Object.entries(scores).map(([key, score]) => [key, change(score)]));

/** Keeps ratings that this app does not show, so that editing the review does not delete them. */
export function formOfReview(review: SavedReview): ReviewDraft {
  // Rounding means an odd server score is not restored exactly: 7 becomes 4 stars and is sent back
  // as 8, even if the learner did not touch it.
  return {
    score: normalizeReviewStarScore(review.overallScore / 2),
    dimensions: mapScores(review.dimensionScores, (score) => Math.round(score / 2)),
    tags: review.tags,
    content: review.content,
    detailsExpanded: Object.keys(review.dimensionScores).length > 0,
  };
}

/**
 * Takes the stars separately because `form.score` may be null, while a submission needs a number.
 * Text of nothing but spaces is sent as undefined.
 */
export function submissionOf(form: ReviewDraft, stars: number, language: string): ReviewSubmission {
  return {
    overallScore: stars * 2,
    content: form.content.trim() || undefined,
    language,
    dimensionScores: mapScores(form.dimensions, (score) => score * 2),
    tags: form.tags,
  };
}
