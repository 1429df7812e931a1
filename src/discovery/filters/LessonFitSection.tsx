/*
 * Shows the sport, teaching style and language filters as chips and turns each press into a
 * partial change for `onEdit`. The current values arrive as separate props, are gathered again
 * into `filters`, and feed both the chips and the short status beside the title. Choosing the
 * "other" language adds a text field, which works with the surrounding sheet to stay visible.
 */
import { memo, type RefObject } from 'react';

import type { CoachSearchLanguage } from '@/domain/coachSearch';
import { useI18n, type Translate } from '@/i18n/I18nProvider';
import { AppTextInput } from '@/ui/controls/AppTextInput';
import type { BottomSheetHandle } from '@/ui/layout/useFieldAboveKeyboard';

import { sportText, TEACHING_STYLE_OPTIONS } from '../common/coachTexts';
import { sportOptions } from '../common/searchTexts';
import { withStyleToggled } from '../common/teachingStyles';
import { SEARCH_LANGUAGE_CODES } from '../searchParams';
import { FilterChips } from './FilterChips';
import { hasSpecialStyle, withLanguageToggled } from './filtersDraft';
import { FilterSection, type OtherFiltersProps } from './FilterSection';

/**
 * Names just one kind of filter, in the order sport, languages, styles. With a sport and two
 * languages chosen only the sport is shown; without the sport it is the language label followed by
 * "· 2".
 */
function statusOf(filters: Omit<OtherFiltersProps, 'onEdit'>, t: Translate): string | undefined {
  const { sportType, languageCodes, teachingStyleCodes } = filters;
  if (sportType) return sportText(t, sportType);
  if (languageCodes.length > 0) {
    return `${t('search.teachingLanguageLabel')} · ${languageCodes.length}`;
  }
  // Returning undefined makes FilterSection leave out the status.
  if (!hasSpecialStyle(filters)) return undefined;
  return `${t('search.teachingStyleLabel')} · ${teachingStyleCodes.length}`;
}

interface LessonFitSectionProps extends OtherFiltersProps {
  /** The sheet that contains this section. */
  sheet: RefObject<BottomSheetHandle | null>;
  /** True while the teaching styles are the default ones, which the user has not chosen. */
  hasDefaultStyles: boolean;
}

/** The filters for sport, teaching style and language. */
export const LessonFitSection = memo(function LessonFitSection({
  onEdit,
  sheet,
  hasDefaultStyles,
  ...filters
}: LessonFitSectionProps) {
  // memo compares props one by one, so a render is skipped only if `onEdit` and the code lists
  // keep their identity between renders of the parent.
  const { t } = useI18n();
  const { sportType, teachingStyleCodes, languageCodes, languageOtherQuery } = filters;
  // While the styles are defaults, the first press must replace them: pressing carving with only
  // piste lessons preset gives carving alone. Once the user has chosen, a press adds to the list
  // instead.
  const toggleStyle = (code: string) =>
    onEdit({
      teachingStyleCodes: withStyleToggled(teachingStyleCodes, code, {
        areDefault: hasDefaultStyles,
      }),
    });
  // "other" is appended last because it is not one of the fixed codes and has its own label.
  const languages: { value: CoachSearchLanguage; label: string }[] = [
    ...SEARCH_LANGUAGE_CODES.map((code) => ({ value: code, label: t(`language.${code}`) })),
    { value: 'other', label: t('search.languageOther') },
  ];
  // The sport chips use "all" where the draft has undefined, so the value is converted in both
  // directions: for the active chip and on press. The text field calls the sheet on focus and on
  // blur, and the optional call does nothing while the sheet is not mounted.
  return (
    <FilterSection
      description={t('search.lessonFitHint')}
      status={statusOf(filters, t)}
      title={t('search.lessonFitTitle')}
    >
      <FilterChips
        isActive={(sport) => sport === (sportType ?? 'all')}
        label={t('search.sportTypeLabel')}
        onPress={(sport) => onEdit({ sportType: sport === 'all' ? undefined : sport })}
        options={sportOptions(t)}
      />
      <FilterChips
        isActive={(code) => teachingStyleCodes.includes(code)}
        label={t('search.teachingStyleLabel')}
        multiple
        onPress={toggleStyle}
        options={TEACHING_STYLE_OPTIONS.map(({ code, label }) => ({
          value: code,
          label: t(label),
        }))}
      />
      <FilterChips
        isActive={(code) => languageCodes.includes(code)}
        label={t('search.teachingLanguageLabel')}
        multiple
        onPress={(code) => onEdit(withLanguageToggled(filters, code))}
        options={languages}
      />
      {languageCodes.includes('other') ? (
        <AppTextInput
          aria-label={t('search.languageOtherPlaceholder')}
          onBlur={({ target }) => sheet.current?.clearFocusedInput(target)}
          onChangeText={(text) => onEdit({ languageOtherQuery: text })}
          onFocus={({ target }) => sheet.current?.scrollToFocusedInput(target)}
          placeholder={t('search.languageOtherPlaceholder')}
          value={languageOtherQuery}
        />
      ) : null}
    </FilterSection>
  );
});
