// Labels for the parameters of a search.
import type { CoachSearchSort } from '@/domain/coachSearch';
import type { MessageKey } from '@/i18n/catalogs/messageCatalog';
import type { Translate } from '@/i18n/I18nProvider';
import type { Locale } from '@/i18n/locales';
import { textForCount } from '@/i18n/textForCount';

import type { CoachSearchError } from '../api/searchErrors';
import { SEARCH_SPORT_TYPES } from '../searchParams';
import { sportText } from './coachTexts';

/**
 * The Record type makes the compiler demand a label for every sort order, so a new order cannot be
 * added without one.
 */
const SORTS: Record<CoachSearchSort, MessageKey> = {
  recommended: 'search.sortRecommended',
  price_asc: 'search.sortPriceAsc',
  price_desc: 'search.sortPriceDesc',
  rating_desc: 'search.sortRating',
};

export const sortText = (t: Translate, sort: CoachSearchSort) => t(SORTS[sort]);

/**
 * The number is put in front here, so the message supplies only the words after it; the count is
 * still passed on to select and fill that message.
 */
export const ridersText = (t: Translate, locale: Locale, riders: number) =>
  `${riders} ${textForCount(t, locale, 'search.ridersShort', { count: riders })}`;

/** The options for the sport, starting with "all". */
export const sportOptions = (t: Translate) => [
  { value: 'all' as const, label: t('search.sportAll') },
  ...SEARCH_SPORT_TYPES.map((sport) => ({ value: sport, label: sportText(t, sport) })),
];

/**
 * Any code other than the invalid query falls back to the general text, so new error codes get a
 * message without a change here.
 */
export const searchErrorText = (t: Translate, { code }: CoachSearchError) =>
  t(code === 'invalid_search_query' ? 'search.invalidQueryError' : 'search.unavailableError');
