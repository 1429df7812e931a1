/*
 * Lets the coach choose up to three teaching languages from checkbox rows. The selection belongs
 * to the parent: a press reports a complete new list through `onChange`, and the rows follow the
 * `value` that comes back.
 */
import { useState } from 'react';

import { useI18n } from '@/i18n/I18nProvider';

import { ChoiceRow } from '../common/ChoiceRow';
import { FormField } from '../common/FormField';
import { TextDisc } from '../common/TextDisc';
import { FORMER_LANGUAGE, LANGUAGE_CHOICES } from './teachingChoices';

/**
 * At the limit only unselected rows are disabled, so a selected one can still be removed to make
 * room.
 */
const MAX_LANGUAGES = 3;

interface TeachingLanguageSelectorProps {
  /** In the order of selection. */
  value: readonly string[];
  onChange: (codes: string[]) => void;
}

export function TeachingLanguageSelector({ value, onChange }: TeachingLanguageSelectorProps) {
  const { t } = useI18n();
  // The former option stays in the list after it is deselected, so that it can be selected again.
  const [hasFormer] = useState(value.includes(FORMER_LANGUAGE.code));
  const choices = hasFormer ? [FORMER_LANGUAGE, ...LANGUAGE_CHOICES] : LANGUAGE_CHOICES;
  return (
    <FormField
      guidance={t('coachLaunch.languageGuidance')}
      label={t('coachLaunch.language')}
      role="group"
    >
      {choices.map(({ code, badge, name }) => {
        // A press removes a selected code or appends a new one, which keeps the order of
        // selection: from `['a', 'b']`, pressing `c` gives `['a', 'b', 'c']`, and then pressing
        // `a` gives `['b', 'c']`.
        const checked = value.includes(code);
        return (
          <ChoiceRow
            key={code}
            disabled={!checked && value.length >= MAX_LANGUAGES}
            leading={<TextDisc text={badge} />}
            onPress={() =>
              onChange(checked ? value.filter((other) => other !== code) : [...value, code])
            }
            role="checkbox"
            selected={checked}
            title={t(name)}
          />
        );
      })}
    </FormField>
  );
}
