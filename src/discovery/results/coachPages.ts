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
      const { items, latest } = pages.state.read();
      if (!page || !canFollow(cursor ? items : [], page)) {
        return { ok: false, error: searchError('query_failed') };
      }
      // Only the first page has to say how many coaches match.
      const total = page.total || (cursor && latest?.total) || 0;
      return { ok: true, data: { ...page, total } };
    },
  });
  return pages;
}

/** A page that repeats a coach was made from another state of the server's list. */
function canFollow(before: CoachSearchItem[], page: CoachSearchResult): boolean {
  const coaches = [...before, ...page.items];
  const ids = new Set(coaches.map(({ coachId }) => coachId));
  return ids.size === coaches.length && page.hasMore === Boolean(page.nextCursor);
}
