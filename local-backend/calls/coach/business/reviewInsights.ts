import { DAY_MS } from '../../../../src/domain/durations';
import { orders as english } from '../../../../src/i18n/catalogs/en/orders';
import { orders as simplified } from '../../../../src/i18n/catalogs/zh-CN/orders';
import { orders as traditional } from '../../../../src/i18n/catalogs/zh-TW/orders';
import type { AddRoutes } from '../../../backendContext';
import { type JsonRecord, text } from '../../../core/json';
import { inLanguage } from '../../../core/languages';
import {
  dimensionAverages,
  DIMENSIONS,
  ratingOf,
  type Review,
  reviewsOf,
} from '../../../data/reviews/reviews';
import { findUser } from '../../../data/users';
import { respond } from '../../responses';
import { COACH_API, requireCoachAccount } from '../coachAccount';

const PERIOD_MS = 30 * DAY_MS;
const MIN_IN_A_PERIOD = 2;

/**
 * The name of a tag in the words that learners see: the text for `pro_detail` has the key
 * `kwProDetail`.
 */
function tagName(code: string, language: unknown): string {
  const key = `kw_${code}`.replace(/_(.)/g, (_, letter: string) => letter.toUpperCase());
  const name = ({ review }: { review: JsonRecord }) => text(review[key]) || code;
  return inLanguage(language, [name(english), name(simplified), name(traditional)]);
}

/** The average out of 10; null without reviews. */
export const averageScoreOf = (reviews: Review[]): number | null =>
  reviews.length > 0 ? ratingOf(reviews).average * 2 : null;

export const unansweredCountOf = (reviews: Review[]): number =>
  reviews.filter(({ reply }) => reply === null).length;

/** Compares the last 30 days with the 30 days before. */
function trendOf(reviews: Review[], now: number) {
  const averageOf = (periodsAgo: number) => {
    const written = reviews.filter(
      ({ createdAt }) => Math.floor((now - Date.parse(createdAt)) / PERIOD_MS) === periodsAgo,
    );
    return written.length < MIN_IN_A_PERIOD ? null : averageScoreOf(written);
  };
  const [lately, before] = [averageOf(0), averageOf(1)];
  return lately === null || before === null ? null : { delta: lately - before };
}

/** The tags, most frequent first. The app shows them as they are, so they are translated here. */
function tagsOf(reviews: Review[], language: unknown) {
  const allTags = reviews.flatMap(({ tags }) => tags);
  return [...new Set(allTags)]
    .map((code) => ({
      tag: tagName(code, language),
      count: allTags.filter((tag) => tag === code).length,
    }))
    .sort((a, b) => b.count - a.count);
}

export const reviewInsights: AddRoutes = ({ web, state }) => {
  web.get(`${COACH_API}/review-insights`, (call) => {
    const coachId = requireCoachAccount(state, call).id;
    const reviews = reviewsOf(state, coachId);
    const averages = dimensionAverages(reviews);
    return respond({
      averageScore: averageScoreOf(reviews),
      trend: trendOf(reviews, state.now()),
      reviewCount: reviews.length,
      pendingReplyCount: unansweredCountOf(reviews),
      dimensions: DIMENSIONS.map((key) => ({
        key,
        average: averages[key] ?? null,
        sampleCount: reviews.filter(({ scores }) => scores[key] !== undefined).length,
      })),
      tags: tagsOf(reviews, findUser(state, coachId)?.preferred_language),
    });
  });
};
