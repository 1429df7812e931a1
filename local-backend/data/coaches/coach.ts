import type {
  CoachSearchLanguage,
  CoachSearchLevel,
  CoachSearchSport,
  CoachSearchStyle,
} from '../../../src/domain/coachSearch';
import type { Look } from '../../drawings/portrait';
import type { HeldCertification } from '../certifications';
import type { Resort } from '../resorts';

/** Hourly prices, in the currency of the coach's resorts. */
export interface LessonPrices {
  /** 0 until the coach has set a price. */
  private: number;
  /** For each person, when so many come together. Without it the coach teaches one at a time. */
  group?: { price: number; min: number; max: number };
}

/** Until how many days before a lesson cancelling it is free. */
export const FREE_CANCEL_DAYS = { flexible: 2, standard: 7, strict: 14 };

/** What our team says of a coach; `new` is one who has not applied yet. */
export type Standing = 'new' | 'pending' | 'rejected' | 'approved' | 'banned';

/** A lesson photo, or in slot 0 the intro video. */
export interface Medium {
  id: string;
  slot: number;
  source: 'upload' | 'youtube' | 'bilibili';
  /** An upload's path in storage, or a video's address. */
  location: string;
  review: 'approved' | 'pending' | 'rejected';
  updatedAt: number;
}

export const INTRO_SLOT = 0;

/** The one record of a coach, from the day of registering. */
export interface Coach {
  id: string;
  /** What learners see. */
  name: string;
  /** That of the application; empty before it. */
  legalName?: string;
  /** `approved` when left out. */
  standing?: Standing;
  /** ISO 3166-1 alpha-2. */
  nationality: string;
  sport: CoachSearchSport;
  /** Until the first approval, the one that was applied for. */
  level: CoachSearchLevel;
  years: number;
  languages: CoachSearchLanguage[];
  /** The language that "other" stands for. */
  otherLanguage?: string | undefined;
  styles: CoachSearchStyle[];
  /** The main one first; all in one country. */
  resorts: Resort[];
  /** Where the prices still have to be confirmed. */
  unpricedResorts?: Resort[];
  prices: LessonPrices;
  /** `flexible` when left out. */
  cancellationPolicy?: keyof typeof FREE_CANCEL_DAYS;
  certifications: HeldCertification[];
  /** What the coach wrote, in one of the two languages or in both. */
  bio: { en?: string; zh?: string };
  /** None for a coach who shows no picture. */
  look?: Look;
  /** A picture that the coach chose, which takes the place of the look. */
  avatarUrl?: string;
  /** How many pictures of lessons a sample coach starts with. */
  pictures: number;
  introVideo?: IntroVideo;
  /** What the coach shows now; read it through `mediaOf`. */
  media?: Medium[];
  /** How many reviews there are, and what learners tend to give out of 10. */
  reviews: { count: number; typical: number };
  /** The days of the week with free hours, Sunday being 0. */
  teachesOn: readonly number[];
  /** A sample coach whose every hour is taken, though the calendar does not show by whom. */
  isBookedUp?: boolean;
}

export type IntroVideo =
  /** A file of the project's own storage. */
  { site: 'upload' } | { site: 'youtube' | 'bilibili'; url: string };

/** Of each video site the oldest one, which will stay. */
export const INTRO_VIDEOS = {
  upload: { site: 'upload' },
  youtube: { site: 'youtube', url: 'https://www.youtube.com/watch?v=jNQXAC9IVRw' },
  bilibili: { site: 'bilibili', url: 'https://www.bilibili.com/video/BV1xx411c7mD/' },
} satisfies Record<string, IntroVideo>;

export const standingOf = (coach: Coach): Standing => coach.standing ?? 'approved';

/** The record of somebody who has just registered as a coach. */
export const newCoach = (id: string): Coach => ({
  id,
  name: '',
  legalName: '',
  standing: 'new',
  nationality: '',
  sport: 'both',
  level: 'level_1',
  years: 0,
  languages: [],
  styles: [],
  resorts: [],
  prices: { private: 0 },
  certifications: [],
  bio: {},
  pictures: 0,
  reviews: { count: 0, typical: 0 },
  teachesOn: [],
});

export const freeCancelDaysOf = (coach: Coach): number =>
  FREE_CANCEL_DAYS[coach.cancellationPolicy ?? 'flexible'];

/** The zone of the coach's calendar is that of the main resort. */
export const zoneOf = (coach: Coach): string => coach.resorts[0]?.timezone ?? 'Asia/Tokyo';

export const DAILY = [0, 1, 2, 3, 4, 5, 6];
export const WEEKENDS = [0, 6];
export const WEEKDAYS = [1, 2, 3, 4, 5];

export const coachId = (number: number) =>
  `22222222-0000-4000-8000-${String(number).padStart(12, '0')}`;
