// How a search is written.
import type { CoachSearchSort } from '@/domain/coachSearch';
import type { MessageKey } from '@/i18n/catalogs/messageCatalog';
import type { Translate } from '@/i18n/I18nProvider';

/**
 * The Record type makes the compiler demand a message key for each sort order, so a new member of
 * CoachSearchSort does not compile until it is listed here.
 */
const SORTS: Record<CoachSearchSort, MessageKey> = {
  recommended: 'search.sortRecommended',
  price_asc: 'search.sortPriceAsc',
  price_desc: 'search.sortPriceDesc',
  rating_desc: 'search.sortRating',
};

export const sortText = (t: Translate, sort: CoachSearchSort) => t(SORTS[sort]);

export const ridersText = (t: Translate, riders: number) => `${riders} ${t('search.ridersShort')}`;
