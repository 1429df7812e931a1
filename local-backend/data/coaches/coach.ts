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
  /** 0 if the coach has not set a price yet. */
  private: number;
  /**
   * The price for each person, and the group sizes that the coach accepts. Without this, the coach
   * teaches only one person at a time.
   */
  group?: { price: number; min: number; max: number };
}

/** How many days before a lesson it can be cancelled for free, by cancellation policy. */
export const FREE_CANCEL_DAYS = { flexible: 2, standard: 7, strict: 14 };

/** The platform's decision about a coach; `new` means that the coach has not applied yet. */
export type Standing = 'new' | 'pending' | 'rejected' | 'approved' | 'banned';

/** A lesson photo, or the intro video if the slot is 0. */
export interface Medium {
  id: string;
  slot: number;
  source: 'upload' | 'youtube' | 'bilibili';
  /** The path of an uploaded file in storage, or the URL of a video. */
  location: string;
  review: 'approved' | 'pending' | 'rejected';
  updatedAt: number;
}

export const INTRO_SLOT = 0;

/** Everything about a coach, stored from the day of registering. */
export interface Coach {
  id: string;
  /** The public name. */
  name: string;
  /** The name in the application; empty before the coach applies. */
  legalName?: string;
  /** Defaults to `approved`. */
  standing?: Standing;
  /** ISO 3166-1 alpha-2. */
  nationality: string;
  sport: CoachSearchSport;
  /** The approved level, or before the first approval the one that was applied for. */
  level: CoachSearchLevel;
  years: number;
  languages: CoachSearchLanguage[];
  /** The language that "other" in `languages` means. */
  otherLanguage?: string | undefined;
  styles: CoachSearchStyle[];
  /** The main resort comes first. All are in one country. */
  resorts: Resort[];
  /** Resorts at which the coach has yet to confirm the prices. */
  unpricedResorts?: Resort[];
  prices: LessonPrices;
  /** Defaults to `flexible`. */
  cancellationPolicy?: keyof typeof FREE_CANCEL_DAYS;
  certifications: HeldCertification[];
  /** The coach's own text, in one of the two languages or in both. */
  bio: { en?: string; zh?: string };
  /** How to draw the portrait; missing for a coach without a picture. */
  look?: Look;
  /** A picture that the coach has chosen. It replaces the drawn portrait. */
  avatarUrl?: string;
  /** The number of lesson photos that a sample coach starts with. */
  pictures: number;
  introVideo?: IntroVideo;
  /** The current photos and video. Read them with `mediaOf`, which creates the samples. */
  media?: Medium[];
  /** The number of sample reviews, and the typical score out of 10. */
  reviews: { count: number; typical: number };
  /** The weekdays on which a sample coach has free hours; Sunday is 0. */
  teachesOn: readonly number[];
  /** Marks a sample coach as fully booked, without any orders in the calendar. */
  isBookedUp?: boolean;
}

export type IntroVideo =
  /** A file of the project's own storage. */
  { site: 'upload' } | { site: 'youtube' | 'bilibili'; url: string };

/** The oldest video of each site, because it is unlikely to disappear. */
export const INTRO_VIDEOS = {
  upload: { site: 'upload' },
  youtube: { site: 'youtube', url: 'https://www.youtube.com/watch?v=jNQXAC9IVRw' },
  bilibili: { site: 'bilibili', url: 'https://www.bilibili.com/video/BV1xx411c7mD/' },
} satisfies Record<string, IntroVideo>;

export const standingOf = (coach: Coach): Standing => coach.standing ?? 'approved';

/** The record of a coach who has just registered. */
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

/** The coach's calendar uses the time zone of the main resort. */
export const zoneOf = ({ resorts }: Pick<Coach, 'resorts'>): string =>
  resorts[0]?.timezone ?? 'Asia/Tokyo';

export const DAILY = [0, 1, 2, 3, 4, 5, 6];
export const WEEKENDS = [0, 6];
export const WEEKDAYS = [1, 2, 3, 4, 5];

export const coachId = (number: number) =>
  `22222222-0000-4000-8000-${String(number).padStart(12, '0')}`;
