import { dotted } from '@/domain/plainText';
import type { Translate } from '@/i18n/I18nProvider';
import type { Locale } from '@/i18n/locales';
import { textForCount } from '@/i18n/textForCount';

import { type CoachResortRecord, coachResortName } from '../../coachResort';
import { countryCodeToEmoji, getCountryLabel, sortedByLabel } from './countryOptions';
import type { PickerOption } from './PickerRow';

/** Lists the countries that have resorts. */
export function resortCountryOptions(
  resorts: readonly CoachResortRecord[],
  t: Translate,
  locale: Locale,
): PickerOption[] {
  const codes = resorts.flatMap(({ country_code }) => country_code ?? []);
  const countries = [...new Set(codes)].map((code) => ({
    code,
    label: getCountryLabel(code, locale),
  }));
  return sortedByLabel(countries, locale).map(({ code, label }) => ({
    value: code,
    emblem: { flag: countryCodeToEmoji(code) },
    title: label,
    subtitle: textForCount(t, locale, 'coachLaunch.resortCount', {
      count: codes.filter((other) => other === code).length,
    }),
    searchText: `${code} ${label}`.toLowerCase(),
  }));
}

export function resortOptions(
  resorts: readonly CoachResortRecord[],
  country: string,
  locale: Locale,
): PickerOption[] {
  return resorts
    .filter(({ country_code }) => country_code === country)
    .map((resort) => {
      const { id, name_en, name_zh_cn, name_zh_tw, timezone } = resort;
      return {
        value: id,
        emblem: { icon: 'snow-outline' },
        title: coachResortName(resort, locale),
        subtitle: dotted(timezone, name_en),
        searchText: [name_en, name_zh_cn, name_zh_tw, timezone].join(' ').toLowerCase(),
      };
    });
}
