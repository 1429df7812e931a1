import type { Translate } from '@/i18n/I18nProvider';
import type { Locale } from '@/i18n/locales';
import type { CoachSearchRouteParams } from '@/navigation/routes';

import { sportText, TEACHING_STYLE_OPTIONS } from '../common/coachTexts';
import { destinationName } from '../common/destinationNames';
import { ridersText } from '../common/searchTexts';
import { DEFAULT_TEACHING_STYLES } from '../common/teachingStyles';

export interface SearchForm {
  keyword: string;
  /** The id of the resort in `keyword`, if the user chose it from the suggestions. */
  resortId?: string | undefined;
  dateStart: string;
  dateEnd: string;
  riders: number;
  sportType?: CoachSearchRouteParams['sportType'];
  /** Undefined until the user has changed the teaching styles. */
  teachingStyleCodes?: string[];
}

/** The fields that are filled in by choosing an option. */
export type SearchChoices = Omit<SearchForm, 'keyword' | 'resortId'>;

export const EMPTY_FORM: SearchForm = {
  keyword: '',
  dateStart: '',
  dateEnd: '',
  riders: 1,
};

function isEmpty(value: unknown): boolean {
  return value === undefined || value === '' || (Array.isArray(value) && value.length === 0);
}

function withoutEmptyValues<Values extends object>(values: Values): Partial<Values> {
  const filled: Partial<Values> = { ...values };
  for (const name in filled) if (isEmpty(filled[name])) delete filled[name];
  return filled;
}

const ANY_STYLE: string[] = [];

/**
 * The teaching styles to search for. A keyword can be the name of a coach or a resort, which the
 * default style must not hide.
 */
export function searchedStyles({
  keyword,
  teachingStyleCodes,
}: Pick<SearchForm, 'keyword' | 'teachingStyleCodes'>): string[] {
  return teachingStyleCodes ?? (keyword.trim() ? ANY_STYLE : DEFAULT_TEACHING_STYLES);
}

/** Converts the form to the parameters of a search. */
export function searchFor(form: SearchForm): CoachSearchRouteParams {
  const { keyword, resortId, ...values } = form;
  const resortIds = resortId ? [resortId] : [];
  return withoutEmptyValues({
    q: keyword,
    resortIds,
    ...values,
    teachingStyleCodes: searchedStyles(form),
  });
}

/** Returns a one-line summary for the list of recent searches. */
export function searchLabel(search: CoachSearchRouteParams, t: Translate, locale: Locale): string {
  const { q, riders = 1, sportType, dateStart, dateEnd } = search;
  const parts = [
    q ? destinationName(q, locale) : t('search.anyDestination'),
    riders > 1 && ridersText(t, locale, riders),
    sportType && sportText(t, sportType),
    dateStart && dateEnd && t('search.withDates'),
  ];
  return parts.filter(Boolean).slice(0, 3).join(' · ');
}

/** Returns the first two chosen styles and the number of further ones, or "All" without any. */
export function stylesText(codes: readonly string[], t: Translate): string {
  if (codes.length === 0) return t('search.sportAll');
  const chosen = TEACHING_STYLE_OPTIONS.filter(({ code }) => codes.includes(code));
  const named = chosen.slice(0, 2).map(({ label }) => t(label));
  const more = chosen.length > 2 ? ` +${chosen.length - 2}` : '';
  return named.join(' · ') + more;
}
