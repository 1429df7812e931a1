/*
 * Turns a list of unknown shape into typed reviews by passing each record's fields through the
 * shared field readers.
 */
import { countOf, fieldsOf, recordsOf, textOf } from '@/domain/fields';

import type { CoachReviewItem } from '../coachDetailTypes';

export const REVIEW_PAGE_SIZE = 6;

export function readReviews(reviews: unknown): CoachReviewItem[] {
  return recordsOf(reviews).map((review) => {
    // A reply counts as present only if it has text, so an empty one gives an undefined
    // coachReply.
    const reply = textOf(fieldsOf(review.coachReply).content);
    return {
      id: textOf(review.id),
      overallScore: countOf(Number(review.overallScore)),
      content: textOf(review.content),
      studentName: textOf(review.studentName),
      studentAvatarUrl: textOf(review.studentAvatarUrl) || undefined,
      createdAt: textOf(review.createdAt),
      coachReply: reply ? { content: reply } : undefined,
    };
  });
}
