import { PagedList } from '@/runtime/pagedList';

import type { CoachSearchItem } from '../coachTypes';
import type { CoachSearchParams } from '../searchParams';
import { mobileSearchCoaches, type CoachSearchResult } from '../services/coachSearchService';
import { searchError, type CoachSearchError } from '../services/searchErrors';

type CoachPages = PagedList<CoachSearchItem, CoachSearchResult, CoachSearchError>;

/** The coaches that one search finds. A search that is known to be invalid is never made. */
export function coachPages(params: CoachSearchParams, invalid?: CoachSearchError): CoachPages {
  const pages: CoachPages = new PagedList({
    idOf: ({ coachId }) => coachId,
    async load(cursor, signal) {
      if (invalid) return { ok: false, error: invalid };
      const page = await mobileSearchCoaches({ ...params, cursor }, signal).catch(() => undefined);
      if (page?.error) return { ok: false, error: page.error };
      if (!page || !isWhole(page)) {
        return { ok: false, error: searchError('query_failed') };
      }
      // Only the first page has to say how many coaches match.
      const total = page.total || (cursor && pages.state.read().latest?.total) || 0;
      return { ok: true, data: { ...page, total } };
    },
  });
  return pages;
}

/** A page names each of its coaches once, and the way to the next page if there is one. */
function isWhole({ items, hasMore, nextCursor }: CoachSearchResult): boolean {
  const ids = new Set(items.map(({ coachId }) => coachId));
  return ids.size === items.length && hasMore === Boolean(nextCursor);
}
