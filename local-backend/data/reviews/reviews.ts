/*
 * Composes sample reviews for the coaches of a data set and answers queries about them. A Dice
 * made from the coach's id picks language, scores, age and text, and the lists are held per state
 * in a map from coach id to reviews. Reading, finding and adding go through that map, whose lists
 * stay sorted newest first. The two averaging functions work on the list they are given and do not
 * touch the state.
 */
import { DAY_MS, HOUR_MS } from '../../../src/domain/durations';
import { Dice } from '../../core/Dice';
import { stableUuid } from '../../core/stableUuid';
import { records, type State } from '../../core/State';
import type { Coach } from '../coaches/coach';
import { coaches } from '../coaches/coaches';
import { english } from './english';
import type { Phrases } from './phrases';
import { simplifiedChinese } from './simplifiedChinese';
import { traditionalChinese } from './traditionalChinese';

export const DIMENSIONS = [
  'teaching_quality',
  'safety',
  'communication',
  'professionalism',
  'interesting',
] as const;

export interface Review {
  id: string;
  studentName: string;
  studentAvatarUrl: string;
  createdAt: string;
  /** All scores are out of 10. */
  overallScore: number;
  scores: Partial<Record<(typeof DIMENSIONS)[number], number>>;
  tags: string[];
  content: string;
  reply: string | null;
}

/**
 * The place in this list sets how often a tag occurs: place p goes to satisfied reviews whose
 * index is divisible by p + 2. Index 6 gets the first two tags, index 0 all four and index 7 none.
 */
const PRAISES = ['pro_detail', 'encouraging', 'safety_minded', 'clear_communication'];

/** The number of newest reviews of each sample coach that have no reply yet. */
const REVIEWS_WITHOUT_REPLY = 2;

/**
 * Ages count back from the load time of the data set, not from the current time.
 */
const reviews = records((state) => {
  const now = state.dataSet.loadedAt.getTime();
  return new Map(coaches(state).map((coach) => [coach.id, writeReviews(coach, now)]));
});

/** A coach's reviews, newest first. */
export const reviewsOf = (state: State, coachId: string): Review[] =>
  reviews(state).get(coachId) ?? [];

/**
 * Stores a new array, and also works for a coach without an entry. The text comparison matches the
 * order in time only while every createdAt has the same ISO format.
 */
export function addReview(state: State, coachId: string, review: Review): void {
  const all = [review, ...reviewsOf(state, coachId)];
  reviews(state).set(
    coachId,
    all.sort((a, b) => b.createdAt.localeCompare(a.createdAt)),
  );
}

export const findReview = (state: State, id: string): Review | undefined =>
  [...reviews(state).values()].flat().find((review) => review.id === id);

function writeReviews(coach: Coach, now: number): Review[] {
  const dice = new Dice(coach.id);
  const { count, typical } = coach.reviews;
  // One writer per language, kept for all of the coach's reviews. The order counts: squaring the
  // roll below favours the first, which with two writers wins for rolls under about 0.71.
  const writers = reviewLanguages(coach).map((phrases) => writer(phrases, dice));
  const strength = dice.pick(DIMENSIONS);
  let writtenAt = now - dice.between(1, 9) * DAY_MS;

  return Array.from({ length: count }, (_, index) => {
    // A typical score of 9 makes rolls above 5/6 doubtful, and one of 7 those above 1/2.
    const isDoubtful = dice.roll() * 6 > typical - 4;
    const overallScore = isDoubtful ? dice.between(6, 7) : Math.floor(typical + dice.roll());
    const scoreOf = (dimension: string) =>
      Math.min(overallScore + dice.between(-1, dimension === strength ? 2 : 1), 10);
    // Most reviews are in the coach's first language.
    const write = writers[Math.floor(dice.roll() ** 2 * writers.length)] ?? dice.pick(writers);
    // Subtracted before use, so that each review is older than the one before it and the list
    // needs no sorting.
    writtenAt -= dice.between(1, 20 * 24) * HOUR_MS;
    // The last spread must come after write(), because it replaces that reply with null for the
    // newest reviews.
    return {
      id: stableUuid(`${coach.id} ${index}`),
      studentAvatarUrl: dice.roll() < 0.6 ? `/img/avatars/skier-0${dice.between(1, 6)}.svg` : '',
      createdAt: new Date(writtenAt).toISOString(),
      overallScore,
      scores: {
        teaching_quality: scoreOf('teaching_quality'),
        safety: scoreOf('safety'),
        communication: scoreOf('communication'),
        professionalism: scoreOf('professionalism'),
        interesting: scoreOf('interesting'),
      },
      tags: isDoubtful ? ['pace_average'] : PRAISES.filter((_, place) => index % (place + 2) === 0),
      ...write(isDoubtful),
      ...(index < REVIEWS_WITHOUT_REPLY && { reply: null }),
    };
  });
}

function writer(phrases: Phrases, dice: Dice) {
  const name = dice.deck(phrases.names);
  const opening = dice.deck(phrases.openings);
  const detail = dice.deck(phrases.details);
  const ending = dice.deck(phrases.endings);
  const doubt = dice.deck(phrases.doubts);
  const praise = () =>
    [opening(), detail(), ...(dice.roll() < 0.4 ? [ending()] : [])].join(phrases.gap);
  return (isDoubtful: boolean) => {
    const replies = isDoubtful ? phrases.apologies : phrases.thanks;
    return {
      studentName: name(),
      content: isDoubtful ? doubt() : praise(),
      // Coaches send most people the same reply.
      reply: dice.roll() < 0.4 ? dice.pick(replies) : (replies[0] ?? null),
    };
  };
}

/**
 * The languages of a coach's sample reviews. Readers of both kinds of Chinese take lessons with
 * coaches who speak it.
 */
function reviewLanguages({ languages }: Coach): Phrases[] {
  const spoken = languages.flatMap((language) => {
    if (language === 'zh-CN') return [simplifiedChinese, traditionalChinese];
    if (language === 'zh-TW') return [traditionalChinese, simplifiedChinese];
    return language === 'en' ? [english] : [];
  });
  // The set drops repeats and keeps first positions: zh-TW, en, zh-CN gives traditional,
  // simplified, English. The fallback guarantees at least one writer.
  return spoken.length > 0 ? [...new Set(spoken)] : [english];
}

/**
 * Gives NaN for an empty list, so both callers check the length first.
 */
const mean = (values: number[]) => values.reduce((sum, value) => sum + value, 0) / values.length;
const rounded = (value: number) => Math.round(value * 100) / 100;

/** The average out of 5, and the number of reviews. */
export function ratingOf(written: Review[]): { average: number; count: number } {
  const average = written.length > 0 ? mean(written.map((review) => review.overallScore)) / 2 : 0;
  return { average: rounded(average), count: written.length };
}

/** The average out of 10 for each dimension that was rated. */
export function dimensionAverages(written: Review[]): Review['scores'] {
  return Object.fromEntries(
    DIMENSIONS.flatMap((name) => {
      const ratings = written.flatMap(({ scores }) => scores[name] ?? []);
      return ratings.length > 0 ? [[name, rounded(mean(ratings))]] : [];
    }),
  );
}
