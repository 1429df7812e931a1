/*
 * Turns a saved coach record into a form of texts and lists, and judges how complete that form is.
 * profileFormOf builds the form, and the functions for years and styles return a new field value
 * without changing their input. identityItems and teachingItems return lists of booleans that feed
 * the two checks and profileCompleteness alike, so a requirement added there changes both the
 * checks and the percentage.
 */
import { clamp } from '@/domain/clamp';
import { digitsOf } from '@/domain/digits';
import type { Locale } from '@/i18n/locales';

import type { CoachProfileRecord } from '../../coachProfileApi';
import { extractSharedVideoUrl } from '../media/extractSharedVideoUrl';
import { isIntro, isPhoto } from '../media/mediaItems';

export interface CoachProfileForm {
  publicName: string;
  bioZh: string;
  bioEn: string;
  /** Digits as they were typed, or an empty string. */
  teachingExperienceYears: string;
  teachingLanguages: readonly string[];
  teachingLanguageOtherName: string;
  teachingStyles: readonly string[];
  cancellationPolicy: string;
  resortIds: readonly string[];
}

const MAX_YEARS = 60;
const MAX_STYLES = 6;

/** A new profile begins with the language in which the coach uses the app. */
export function profileFormOf(
  { profile, resortItems }: CoachProfileRecord,
  locale: Locale,
): CoachProfileForm {
  // In a profile that was never edited, the policy is only the database's default, not a choice.
  const hasContent = `${profile.public_name}${profile.bio_zh}${profile.bio_en}`.trim() !== '';
  // `??` replaces only null or undefined, so a saved empty list of languages or styles stays empty
  // and counts as incomplete.
  return {
    publicName: profile.public_name,
    bioZh: profile.bio_zh,
    bioEn: profile.bio_en,
    teachingExperienceYears: `${profile.teaching_experience_years}`,
    teachingLanguages: profile.teaching_languages ?? [locale === 'en' ? 'en' : 'zh-CN'],
    teachingLanguageOtherName: profile.teaching_language_other_name,
    teachingStyles: profile.teaching_styles ?? ['piste_lessons'],
    cancellationPolicy: (hasContent && profile.cancellation_policy) || 'standard',
    resortIds: resortItems.map(({ resort_id }) => resort_id),
  };
}

/**
 * Text that is not a number counts as 0 before the step. At the limit the value stays put: '60'
 * with a step of 1 gives '60' again.
 */
export const steppedYears = (years: string, step: -1 | 1) =>
  `${clamp((Number(years) || 0) + step, 0, MAX_YEARS)}`;

/**
 * An edit above the limit is rejected as a whole, not shortened: with '6' before, typing '65'
 * returns '6', while '60' is accepted.
 */
export function typedYears(text: string, before: string): string {
  const digits = digitsOf(text);
  return Number(digits) <= MAX_YEARS ? digits : before;
}

/** The last selected style cannot be removed. */
export function withStyleToggled(styles: readonly string[], key: string): readonly string[] {
  // The new key is appended last, so with six styles already selected the slice drops it and the
  // selection keeps its content.
  if (!styles.includes(key)) return [...styles, key].slice(0, MAX_STYLES);
  return styles.length > 1 ? styles.filter((other) => other !== key) : styles;
}

const identityItems = ({ publicName, bioZh, bioEn }: CoachProfileForm) => [
  publicName.trim() !== '',
  `${bioZh}${bioEn}`.trim() !== '',
];

function teachingItems(form: CoachProfileForm) {
  const { teachingLanguages: languages, teachingLanguageOtherName: otherName } = form;
  const years = Number(form.teachingExperienceYears);
  return [
    years >= 0 && years <= MAX_YEARS,
    languages.length > 0 && (!languages.includes('other') || otherName.trim() !== ''),
    form.teachingStyles.length > 0,
    form.resortIds.length > 0,
  ];
}

export const isIdentityComplete = (form: CoachProfileForm) => identityItems(form).every(Boolean);
export const isTeachingComplete = (form: CoachProfileForm) => teachingItems(form).every(Boolean);

/** Calculates the completeness from the form, including unsaved edits, and from the saved media. */
export function profileCompleteness(
  { avatarUrl, media }: CoachProfileRecord,
  form: CoachProfileForm,
  link: string,
) {
  const required = [Boolean(avatarUrl), ...identityItems(form), ...teachingItems(form)];
  const hasVideo = media.some(isIntro) || extractSharedVideoUrl(link) !== '';
  // Nine items count equally, and seven of them are required. With a single one missing, 8 / 9
  // rounds to 89, so 100 means that nothing is missing.
  const items = [...required, media.some(isPhoto), hasVideo];
  const percent = Math.round((items.filter(Boolean).length / items.length) * 100);
  if (percent === 100) return { percent, hint: 'coachLaunch.profileProgressComplete' } as const;
  const missing = required.every(Boolean) ? 'Media' : 'Required';
  return { percent, hint: `coachLaunch.profileProgress${missing}Hint` } as const;
}
