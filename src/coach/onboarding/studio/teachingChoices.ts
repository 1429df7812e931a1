/**
 * Fixed choices of teaching styles and languages, each pairing a key or code with what is needed
 * to display it.
 */
export const TEACHING_STYLES = [
  { key: 'piste_lessons', icon: 'trail-sign-outline' },
  { key: 'carving', icon: 'speedometer-outline' },
  { key: 'ground_trick', icon: 'sparkles-outline' },
  { key: 'park_freestyle', icon: 'rocket-outline' },
  { key: 'powder_freeride', icon: 'snow-outline' },
  { key: 'backcountry_guiding', icon: 'compass-outline' },
] as const;

/**
 * A form that contains the code 'other' is complete only with a typed language name, as
 * teachingItems in profileForm.ts checks.
 */
export const LANGUAGE_CHOICES = [
  { code: 'zh-CN', badge: '中', name: 'coachLaunch.languageName.zh' },
  { code: 'en', badge: 'EN', name: 'coachLaunch.languageName.en' },
  { code: 'ja', badge: '日', name: 'coachLaunch.languageName.ja' },
  { code: 'other', badge: '+', name: 'coachLaunch.languageName.other' },
] as const;

/** No longer offered, but some profiles still contain it. */
export const FORMER_LANGUAGE = { code: 'zh-TW', badge: '繁', name: 'language.zh-TW' } as const;
