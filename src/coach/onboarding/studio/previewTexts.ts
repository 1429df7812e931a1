/*
 * Turns a coach's preview record into the texts that the student preview displays. Codes for
 * level, sport, styles and languages become translated names, and numbers become formatted
 * phrases. It fetches and stores nothing, so the result depends only on the record, the default
 * cancellation days and the language passed in.
 */
import { oneOf } from '@/domain/fields';
import { fill } from '@/i18n/fill';
import type { Translate } from '@/i18n/I18nProvider';
import type { Locale } from '@/i18n/locales';
import { textForCode } from '@/i18n/textForCode';
import { textForCount } from '@/i18n/textForCount';

import { CANCELLATION_POLICIES, type CancellationPolicy } from '../../launchLimits';
import { teachingLanguageDisplayName } from '../pickers/teachingLanguages';
import type { CoachPreviewRecord } from './profileApi';
import { FORMER_LANGUAGE, LANGUAGE_CHOICES } from './teachingChoices';

/**
 * A value other than the two board types reads as both sports. The caller skips this for an empty
 * sport type, which would otherwise read as both too.
 */
function sportName(sportType: string, t: Translate): string {
  if (sportType === 'single_board') return t('coachLaunch.snowboard');
  return t(sportType === 'double_board' ? 'coachLaunch.ski' : 'coachLaunch.both');
}

/** Returns the texts of the preview. A text is empty if the coach has not filled in that part. */
export function previewTexts(
  coach: CoachPreviewRecord,
  cancellationDays: Record<CancellationPolicy, number>,
  t: Translate,
  locale: Locale,
) {
  const { coach_level_approved: level, teaching_experience_years: years, bio_en, bio_zh } = coach;
  // The code `other` is kept from matching a fixed choice, so that it reaches the name the coach
  // entered. An unknown code takes the same path, and the generic name is used if there is no such
  // name.
  const languageName = (code: string) => {
    const choices = [FORMER_LANGUAGE, ...LANGUAGE_CHOICES];
    const fixed = choices.find((choice) => choice.code === code && code !== 'other');
    if (fixed) return t(fixed.name);
    const other = teachingLanguageDisplayName(coach.teaching_language_other_name, locale);
    return other || t('coachLaunch.languageName.other');
  };
  const policy = oneOf(CANCELLATION_POLICIES, coach.cancellation_policy);
  // `??` keeps a 0 from the record: with `free_cancel_days` 0 the text says 0 days, and the table
  // is used only for null or undefined. Without a recognised policy, the days for `flexible`
  // apply.
  const days = coach.free_cancel_days ?? cancellationDays[policy ?? 'flexible'];
  // Ratings show only once there is at least one: an average of 4.66 from 12 ratings becomes `4.7
  // (12)`. The bio prefers the current language, then the other one, then a fallback text.
  return {
    name: coach.public_name || t('coachLaunch.previewNameFallback'),
    level: textForCode(t, 'coachLaunch.levelName.', level, ''),
    sport: coach.sport_type && sportName(coach.sport_type, t),
    experience: textForCount(t, locale, 'coachLaunch.previewExperience', { years }),
    rating: coach.rating_count > 0 ? `${coach.avg_rating.toFixed(1)} (${coach.rating_count})` : '',
    bio:
      (locale === 'en' ? bio_en || bio_zh : bio_zh || bio_en) ||
      t('coachLaunch.previewBioFallback'),
    styles: (coach.teaching_styles ?? [])
      .map((key) => textForCode(t, 'coachLaunch.styleName.', key, ''))
      .filter(Boolean),
    languages: (coach.teaching_languages ?? []).map(languageName),
    policy: fill(t('coachLaunch.policyDeadline'), { days }),
  };
}

export type PreviewTexts = ReturnType<typeof previewTexts>;
