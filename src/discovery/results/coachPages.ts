import { PagedList } from '@/runtime/PagedList';

import { mobileSearchCoaches, type CoachSearchResult } from '../api/coachSearchApi';
import { searchError, type CoachSearchError } from '../api/searchErrors';
import type { CoachSearchItem } from '../coachTypes';
import type { CoachSearchParams } from '../searchParams';

type CoachPages = PagedList<CoachSearchItem, CoachSearchResult, CoachSearchError>;

/** Loads the results of a search page by page. An invalid search is never sent. */
export function coachPages(params: CoachSearchParams, invalid?: CoachSearchError): CoachPages {
  const pages: CoachPages = new PagedList({
    idOf: ({ coachId }) => coachId,
    async load(cursor, signal) {
      if (invalid) return { ok: false, error: invalid };
      const page = await mobileSearchCoaches({ ...params, cursor }, signal).catch(() => undefined);
      if (page?.error) return { ok: false, error: page.error };
      if (!page || !isConsistent(page)) {
        return { ok: false, error: searchError('query_failed') };
      }
      // Only the first page has to include the total.
      const total = page.total || (cursor && pages.state.read().latest?.total) || 0;
      return { ok: true, data: { ...page, total } };
    },
  });
  return pages;
}

/** Checks that a page has no duplicates, and a cursor exactly if there is a next page. */
function isConsistent({ items, hasMore, nextCursor }: CoachSearchResult): boolean {
  const ids = new Set(items.map(({ coachId }) => coachId));
  return ids.size === items.length && hasMore === Boolean(nextCursor);
}
