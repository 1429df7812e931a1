import { getName, getNames, registerLocale } from 'i18n-iso-countries';
import english from 'i18n-iso-countries/langs/en.json';
import chinese from 'i18n-iso-countries/langs/zh.json';

import { collator } from '@/domain/formatters';
import { nationalityFlag } from '@/domain/nationalityFlag';
import { PHONE_COUNTRY_OPTIONS, phoneCountryLabel } from '@/domain/phoneCountries';
import type { Locale } from '@/i18n/locales';

import { inTraditional } from './traditionalNames';

registerLocale(english);
registerLocale(chinese);

interface CountryOption {
  code: string;
  label: string;
  searchText: string;
}

/** The app uses its own names for these places, so that they are the same on every screen. */
const OWN_NAMES = new Map(
  PHONE_COUNTRY_OPTIONS.filter(({ flagCode }) => ['tw', 'hk', 'mo'].includes(flagCode)).map(
    (place) => [place.flagCode.toUpperCase(), place],
  ),
);

function nameOf(code: string, locale: Locale): string | undefined {
  const own = OWN_NAMES.get(code);
  if (own) return phoneCountryLabel(own, locale);
  const name = getName(code, locale === 'en' ? 'en' : 'zh');
  return locale === 'zh-TW' && name ? inTraditional(name) : name;
}

const normalized = (code: string | null | undefined) => (code ?? '').trim().toUpperCase();

export function getCountryLabel(countryCode: string | null | undefined, locale: Locale): string {
  const code = normalized(countryCode);
  return (code.length === 2 && nameOf(code, locale)) || code;
}

export function countryCodeToEmoji(countryCode: string | null | undefined): string {
  const code = normalized(countryCode);
  return (code.length === 2 && nationalityFlag(code)) || '🌐';
}

export function sortedByLabel<Row extends { label: string }>(rows: Row[], locale: Locale): Row[] {
  const order = collator(locale);
  return rows.sort((one, other) => order.compare(one.label, other.label));
}

const optionsByLocale = new Map<Locale, CountryOption[]>();

export function getCountryOptions(locale: Locale): CountryOption[] {
  const known = optionsByLocale.get(locale);
  if (known) return known;
  const options = Object.keys(getNames('en')).map((code) => {
    const label = nameOf(code, locale) ?? nameOf(code, 'en') ?? code;
    const traditional = nameOf(code, 'zh-TW') ?? '';
    const words = [
      code,
      nameOf(code, 'zh-CN'),
      traditional,
      // Both ways to write it are usual.
      traditional.replace('台', '臺'),
      nameOf(code, 'en'),
      label,
    ];
    return { code, label, searchText: words.join(' ').toLowerCase() };
  });
  optionsByLocale.set(locale, sortedByLabel(options, locale));
  return options;
}
