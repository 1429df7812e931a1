/*
 * Turns loosely typed records of reviews into typed ones and defines the shape in which a review
 * is submitted. The exported readers pass each field through a helper that gives it its type, and
 * nested parts such as replies and dimension scores have readers of their own.
 */
import {
  countOf,
  type Fields,
  fieldsOf,
  recordsOf,
  textOf,
  textOrNull,
  textsOf,
} from '@/domain/fields';

import { instantOf, optionalRecord } from './records/values';

/** Scores are from 0 to 10, here and in all other records of reviews. */
export interface SavedReview {
  overallScore: number;
  dimensionScores: Record<string, number>;
  tags: string[];
  content: string;
  canEdit: boolean;
  editDeadlineAt: string;
  coachReply: { content: string } | null;
}

export interface ReviewBootstrap {
  review: SavedReview | null;
  /** The points for a first review. */
  pointsReward: number;
}

export interface ReviewSubmission {
  overallScore: number;
  content?: string | undefined;
  language: string;
  dimensionScores: Record<string, number>;
  tags: string[];
}

/** A review as the reviewed coach sees it. */
export interface CoachReview {
  id: string;
  student: { name: string; avatarUrl: string | null };
  createdAt: string;
  overallScore: number;
  content: string;
  reply: { content: string } | null;
}

/**
 * A reply counts only if it has text. Empty content gives null, so callers need to test for null
 * alone.
 */
function replyOf(value: unknown) {
  const content = textOf(fieldsOf(value).content);
  return content ? { content } : null;
}

/**
 * Parses each score from its text and drops those that are not finite numbers, so a bad score is
 * absent instead of NaN. For example, the texts '8.5' under a and 'x' under b give an object with
 * only a: 8.5.
 */
function scoresOf(value: unknown): Record<string, number> {
  const scores = Object.entries(fieldsOf(value)).map(
    ([key, score]) => [key, Number.parseFloat(textOf(score))] as const,
  );
  return Object.fromEntries(scores.filter(([, score]) => Number.isFinite(score)));
}

/**
 * Only a literal true allows editing; a missing flag or the text 'true' reads as false.
 */
const readSavedReview = (record: Fields): SavedReview => ({
  overallScore: countOf(record.overallScore),
  dimensionScores: scoresOf(record.dimensionScores),
  tags: textsOf(record.tags),
  content: textOf(record.content),
  canEdit: record.canEdit === true,
  editDeadlineAt: instantOf(record.editDeadlineAt),
  coachReply: replyOf(record.coachReply),
});

export const readReviewBootstrap = (record: Fields): ReviewBootstrap => ({
  review: optionalRecord(record.review, readSavedReview) ?? null,
  pointsReward: countOf(record.pointsReward),
});

function readCoachReview(record: Fields): CoachReview {
  const student = fieldsOf(record.student);
  return {
    id: textOf(record.id),
    student: { name: textOf(student.name), avatarUrl: textOrNull(student.avatarUrl) },
    createdAt: instantOf(record.createdAt),
    overallScore: countOf(record.overallScore),
    content: textOf(record.content),
    reply: replyOf(record.reply),
  };
}

/**
 * Entries whose id reads as empty are left out, so each item in the result can be told apart by
 * its id.
 */
export const readCoachReviews = (record: Fields) => ({
  items: recordsOf(record.items)
    .map(readCoachReview)
    .filter(({ id }) => id),
});
