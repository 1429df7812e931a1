import { useMemo, useState } from 'react';

import { useI18n } from '@/i18n/I18nProvider';

import { PickerButton } from './PickerButton';
import { PickerModal } from './PickerModal';
import {
  findTeachingLanguage,
  TEACHING_LANGUAGES,
  teachingLanguageDisplayName,
} from './teachingLanguages';

const EMBLEM = { icon: 'language-outline' } as const;

interface TeachingLanguagePickerProps {
  /** The English name of a language, or an empty string. */
  value: string;
  onChange: (name: string) => void;
}

export function TeachingLanguagePicker({ value, onChange }: TeachingLanguagePickerProps) {
  const { t, locale } = useI18n();
  const [open, setOpen] = useState(false);
  const options = useMemo(
    () =>
      TEACHING_LANGUAGES.map((language) => ({
        value: language.en,
        emblem: EMBLEM,
        title: language[locale],
        subtitle: locale === 'en' ? '' : language.en,
        searchText: Object.values(language).join(' ').toLowerCase(),
      })),
    [locale],
  );
  const chosen = findTeachingLanguage(value)?.en;
  return (
    <>
      <PickerButton
        detail={locale === 'en' ? undefined : chosen}
        emblem={EMBLEM}
        label={t('coachLaunch.otherLanguage')}
        onPress={() => setOpen(true)}
        placeholder={t('coachLaunch.chooseOtherLanguage')}
        value={teachingLanguageDisplayName(value, locale)}
      />
      <PickerModal
        onClose={() => setOpen(false)}
        onPick={(name) => {
          onChange(name);
          setOpen(false);
        }}
        options={options}
        searchPlaceholder={t('coachLaunch.languageSearchPlaceholder')}
        selected={chosen ? [chosen] : []}
        title={t('coachLaunch.chooseOtherLanguage')}
        visible={open}
      />
    </>
  );
}
