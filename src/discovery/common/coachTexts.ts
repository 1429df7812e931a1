// Translates the codes in a coach's record into labels.
import type { CoachSearchSport, CoachSearchStyle } from '@/domain/coachSearch';
import type { PublicCertification } from '@/domain/publicCertifications';
import type { MessageKey } from '@/i18n/catalogs/messageCatalog';
import type { Translate } from '@/i18n/I18nProvider';

const SPORTS: Record<CoachSearchSport, MessageKey> = {
  single_board: 'search.sportSingle',
  double_board: 'search.sportDouble',
  both: 'search.sportBoth',
};

export const sportText = (t: Translate, sport: CoachSearchSport) => t(SPORTS[sport]);

const LEVELS = new Map<string, MessageKey>([
  ['level_1', 'search.levelOne'],
  ['level_2', 'search.levelTwo'],
  ['level_3', 'search.levelThree'],
]);

/** A coach without a known level teaches all levels. */
export const levelText = (t: Translate, level: string | undefined) =>
  t(LEVELS.get(level ?? '') ?? 'search.levelAll');

/** Returns a label such as "CSIA Level 3". */
export const certificationText = ({ org, level }: PublicCertification) =>
  [org, level].filter(Boolean).join(' ');

interface TeachingStyleOption {
  code: CoachSearchStyle;
  label: MessageKey;
}

/** In display order. */
export const TEACHING_STYLE_OPTIONS: readonly TeachingStyleOption[] = [
  { code: 'piste_lessons', label: 'search.teachingPiste' },
  { code: 'carving', label: 'search.teachingCarving' },
  { code: 'ground_trick', label: 'search.teachingGroundTrick' },
  { code: 'park_freestyle', label: 'search.teachingPark' },
  { code: 'powder_freeride', label: 'search.teachingPowder' },
  { code: 'backcountry_guiding', label: 'search.teachingBackcountry' },
];

export function teachingStyleText(t: Translate, code: string): string {
  const option = TEACHING_STYLE_OPTIONS.find((known) => known.code === code);
  return option ? t(option.label) : code;
}

/** Before there were language codes, coaches entered their languages in many ways. */
const LANGUAGES: readonly [MessageKey, string[]][] = [
  ['language.zh-CN', ['zh-cn', 'zh_cn', 'chinese', 'mandarin']],
  ['language.zh-TW', ['zh-tw', 'zh_tw']],
  ['search.languageEnglish', ['en', 'eng', 'english']],
  ['search.languageFrench', ['fr', 'fre', 'french']],
  ['search.languageJapanese', ['ja', 'jp', 'japanese']],
  ['search.languageKorean', ['ko', 'kr', 'korean']],
  ['search.languageGerman', ['de', 'ger', 'german']],
  ['search.languageSpanish', ['es', 'spa', 'spanish']],
  ['search.languageItalian', ['it', 'ita', 'italian']],
];

/**
 * Returns the name of a language, given its code or English name. Unknown languages are returned in
 * upper case.
 */
export function teachingLanguageText(t: Translate, language: string): string {
  const known = LANGUAGES.find(([, names]) => names.includes(language.toLowerCase()));
  return known ? t(known[0]) : language.toUpperCase();
}

/** Returns the names of a coach's languages. A single entry may contain several languages. */
export function teachingLanguageTexts(t: Translate, entries: readonly string[] = []): string[] {
  return entries
    .flatMap((entry) => entry.split(/[,/;、，]/))
    .map((language) => language.trim())
    .filter(Boolean)
    .map((language) => teachingLanguageText(t, language));
}
