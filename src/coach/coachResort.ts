/*
 * Converts resorts from untyped API responses into typed records and picks the name to display for
 * a locale. The list reader uses the single-resort reader for each nested resort.
 */
import { type Fields, fieldsOf, recordsOf, textOf, textOrNull } from '@/domain/fields';
import type { Locale } from '@/i18n/locales';

/** A resort in the format of the coach API. */
export interface CoachResortRecord {
  id: string;
  /** The ISO 3166 alpha-2 code in upper case. */
  country_code: string | null;
  name_en: string | null;
  name_zh_cn: string | null;
  name_zh_tw: string | null;
  timezone: string | null;
}

/** One of the resorts where a coach teaches. */
export interface CoachResortItem {
  resort_id: string;
  /**
   * Null if the entry came without resort details; `resort_id` is still filled from the entry.
   */
  resorts: CoachResortRecord | null;
}

/**
 * The country code is trimmed and put in upper case, so " jp " becomes "JP".
 */
export const readCoachResort = (resort: Fields): CoachResortRecord => ({
  id: textOf(resort.id),
  country_code: textOrNull(textOf(resort.country_code).trim().toUpperCase()),
  name_en: textOrNull(resort.name_en),
  name_zh_cn: textOrNull(resort.name_zh_cn),
  name_zh_tw: textOrNull(resort.name_zh_tw),
  timezone: textOrNull(resort.timezone),
});

export const readCoachResortItems = (items: unknown): CoachResortItem[] =>
  recordsOf(items).map(({ resort_id, resorts }) => ({
    resort_id: textOf(resort_id),
    resorts: resorts ? readCoachResort(fieldsOf(resorts)) : null,
  }));

const NAMES_BY_PREFERENCE = {
  en: ['name_en', 'name_zh_cn', 'name_zh_tw'],
  'zh-CN': ['name_zh_cn', 'name_en', 'name_zh_tw'],
  'zh-TW': ['name_zh_tw', 'name_zh_cn', 'name_en'],
} as const;

export function coachResortName(resort: CoachResortRecord, locale: Locale): string {
  // `find(Boolean)` skips empty names as well as null ones. For zh-TW with only `name_en` set,
  // both Chinese names are passed over and the English one is returned; with no name at all, the
  // result is an empty string.
  return NAMES_BY_PREFERENCE[locale].map((field) => resort[field]).find(Boolean) ?? '';
}
