/*
 * Ranks a coach's language codes by relevance to the user and then turns them into labels.
 */
import type { Translate } from '@/i18n/I18nProvider';
import type { Locale } from '@/i18n/locales';

import type { MobileCoachDetail } from '../../coachDetailTypes';
import { teachingLanguageText } from '../../common/coachTexts';

type Languages = Pick<MobileCoachDetail, 'teachingLanguages' | 'teachingLanguageOtherName'>;

/** Returns the coach's languages, starting with those that are most relevant to the user. */
export function teachingLanguageLabels(
  { teachingLanguages, teachingLanguageOtherName }: Languages,
  searched: readonly string[],
  locale: Locale,
  t: Translate,
): string[] {
  // The order sets the priority: a code's rank is the index of the first test it passes, so a
  // searched `en` ranks 0 instead of 2. The last test accepts everything, which keeps `findIndex`
  // from returning -1 and moving unmatched codes to the front.
  const wanted = [
    (code: string) => searched.includes(code),
    (code: string) => code === locale,
    (code: string) => code === 'en',
    (code: string) => code.startsWith('zh'),
    () => true,
  ];
  const rank = (code: string) => wanted.findIndex((isWanted) => isWanted(code));
  // Sorting a copy leaves the coach's array untouched.
  return [...teachingLanguages]
    .sort((a, b) => rank(a) - rank(b) || a.localeCompare(b))
    .map((code) =>
      code.trim() === 'other'
        ? teachingLanguageOtherName || t('search.languageOther')
        : teachingLanguageText(t, code.trim()),
    )
    .filter(Boolean);
}
