import { useMemo, useState } from 'react';

import { useI18n } from '@/i18n/I18nProvider';

import { countryCodeToEmoji, getCountryLabel, getCountryOptions } from './countryOptions';
import { PickerButton } from './PickerButton';
import { PickerModal } from './PickerModal';

interface CountryPickerProps {
  /** A country code, or an empty string. */
  value: string;
  invalid: boolean;
  onChange: (code: string) => void;
}

export function CountryPicker({ value, invalid, onChange }: CountryPickerProps) {
  const { t, locale } = useI18n();
  const [open, setOpen] = useState(false);
  // Sorting all countries takes a moment on a phone, so it only happens when the picker first
  // opens.
  const [wasOpened, setWasOpened] = useState(false);
  const options = useMemo(
    () =>
      (wasOpened ? getCountryOptions(locale) : []).map(({ code, label, searchText }) => ({
        value: code,
        emblem: { flag: countryCodeToEmoji(code) },
        title: label,
        subtitle: code,
        searchText,
      })),
    [locale, wasOpened],
  );
  return (
    <>
      <PickerButton
        emblem={{ flag: value ? countryCodeToEmoji(value) : '🌍' }}
        invalid={invalid}
        label={t('coachLaunch.selectNationality')}
        onPress={() => {
          setWasOpened(true);
          setOpen(true);
        }}
        value={getCountryLabel(value, locale)}
      />
      <PickerModal
        onClose={() => setOpen(false)}
        onPick={(code) => {
          onChange(code);
          setOpen(false);
        }}
        options={options}
        searchPlaceholder={t('coachLaunch.countrySearchPlaceholder')}
        selected={[value.toUpperCase()]}
        title={t('coachLaunch.selectNationality')}
        visible={open}
      />
    </>
  );
}
