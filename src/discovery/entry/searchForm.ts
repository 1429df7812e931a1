import type { Translate } from '@/i18n/I18nProvider';
import type { Locale } from '@/i18n/locales';
import type { CoachSearchRouteParams } from '@/navigation/routes';

import { sportText, TEACHING_STYLE_OPTIONS } from '../kit/coachTexts';
import { destinationName } from '../kit/destinationNames';
import { ridersText } from '../kit/searchTexts';
import { DEFAULT_TEACHING_STYLES } from '../kit/teachingStyles';

/** What the user has filled in so far. */
export interface SearchForm {
  keyword: string;
  /** The resort whose name the keyword is, if it was chosen from the suggestions. */
  resortId?: string | undefined;
  dateStart: string;
  dateEnd: string;
  riders: number;
  sportType?: CoachSearchRouteParams['sportType'];
  teachingStyleCodes: string[];
}

/** The part of the form that is filled in by choosing. */
export type SearchChoices = Omit<SearchForm, 'keyword' | 'resortId'>;

export const EMPTY_FORM: SearchForm = {
  keyword: '',
  dateStart: '',
  dateEnd: '',
  riders: 1,
  teachingStyleCodes: DEFAULT_TEACHING_STYLES,
};

function isEmpty(value: unknown): boolean {
  return value === undefined || value === '' || (Array.isArray(value) && value.length === 0);
}

function withoutEmptyValues<Values extends object>(values: Values): Partial<Values> {
  const filled: Partial<Values> = { ...values };
  for (const name in filled) if (isEmpty(filled[name])) delete filled[name];
  return filled;
}

/** The search that the form asks for. */
export function searchFor(form: SearchForm): CoachSearchRouteParams {
  const { keyword, resortId, ...values } = form;
  const resortIds = resortId ? [resortId] : [];
  return withoutEmptyValues({ q: keyword, resortIds, ...values });
}

/** The search in one short line, for the list of recent ones. */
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

/** The first two chosen styles, and how many there are besides. */
export function stylesText(codes: readonly string[], t: Translate): string {
  const chosen = TEACHING_STYLE_OPTIONS.filter(({ code }) => codes.includes(code));
  const named = chosen.slice(0, 2).map(({ label }) => t(label));
  const more = chosen.length > 2 ? ` +${chosen.length - 2}` : '';
  return named.join(' · ') + more;
}
