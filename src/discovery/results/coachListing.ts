import { heldState, type HeldState } from '@/runtime/heldState';

import { mobileSearchCoaches, type CoachSearchResult } from '../coachSearchService';
import type { CoachSearchItem } from '../coachTypes';
import { searchError, type CoachSearchError } from '../searchErrors';
import {
  tryNormalizeCoachSearchParams,
  type CoachSearchInput,
  type CoachSearchParams,
} from '../searchParams';

/** What a listing is busy with: its first page, the same once more, or the page after the last. */
type Run = 'loading' | 'refreshing' | 'loadingMore';

interface CoachListingState {
  /** The coaches loaded so far, in page order. */
  items: CoachSearchItem[];
  /** How many coaches match on all pages. */
  total: number;
  hasMore: boolean;
  run?: Run | undefined;
  error?: CoachSearchError | undefined;
}

interface PageRequest {
  run: Run;
  cursor?: string | undefined;
  /** The reader may be far down the list and has not asked for a new one. */
  keepPlace?: boolean;
}

/**
 * The coaches that one search finds, page after page. Another search is another listing, so no
 * answer can reach a list that it does not belong to. At most one request is on its way: a new one
 * ends the one before.
 */
export class CoachListing {
  readonly params: CoachSearchParams;
  readonly state: HeldState<CoachListingState>;
  private readonly isValid: boolean;
  private opening: ReturnType<typeof setTimeout> | undefined;
  private request: AbortController | undefined;
  private nextCursor: string | undefined;
  private readonly usedCursors = new Set<string>();

  constructor(input: CoachSearchInput) {
    const { params, error } = tryNormalizeCoachSearchParams({
      ...input,
      page: 1,
      cursor: undefined,
    });
    this.params = params;
    this.isValid = !error;
    const run = error ? undefined : 'loading';
    this.state = heldState<CoachListingState>({ items: [], total: 0, hasMore: false, run, error });
  }

  /** Loads the first page after a wait, in which another search may still take this one's place. */
  open(waitMs: number): void {
    if (this.isValid) this.opening = setTimeout(() => void this.load({ run: 'loading' }), waitMs);
  }

  close(): void {
    clearTimeout(this.opening);
    this.request?.abort();
  }

  /** Gives whether the next page arrived; yes, too, when there is none. */
  loadMore = async (): Promise<boolean> => {
    const cursor = this.nextCursor;
    if (!cursor || this.usedCursors.has(cursor)) return true;
    return this.state.read().run ? false : this.load({ run: 'loadingMore', cursor });
  };

  refresh = () => {
    if (this.state.read().run !== 'refreshing') this.retry();
  };

  retry = () => void this.reload();

  /** Refreshes after an interruption. */
  recover = () => this.reload({ keepPlace: true });

  private async reload(options: Pick<PageRequest, 'keepPlace'> = {}): Promise<void> {
    if (!this.isValid) return;
    const { items, error, run } = this.state.read();
    // A list that could not be loaded is not known to be empty: this is still its first page.
    const isFirst = items.length === 0 && (error !== undefined || run === 'loading');
    await this.load({ run: isFirst ? 'loading' : 'refreshing', ...options });
  }

  private async load(page: PageRequest): Promise<boolean> {
    this.close();
    const request = new AbortController();
    this.request = request;
    this.state.change({ run: page.run, error: undefined });

    const search = { ...this.params, cursor: page.cursor };
    const answer = await mobileSearchCoaches(search, request.signal).catch(() => undefined);
    if (request.signal.aborted) return false;

    const change = answer?.error ? { error: answer.error } : answer && this.take(answer, page);
    this.state.change({ run: undefined, ...(change ?? { error: searchError('query_failed') }) });
    return this.state.read().error === undefined;
  }

  /**
   * What the page makes of the list; nothing for a page that can't belong to it. Only a page that
   * is taken moves the place where the next one begins, so that paging goes on after a failure.
   */
  private take(
    answer: CoachSearchResult,
    { cursor, keepPlace }: PageRequest,
  ): Partial<CoachListingState> | undefined {
    const held = this.state.read().items;
    const items = cursor ? [...held, ...answer.items] : answer.items;
    const isUnique = new Set(items.map(({ coachId }) => coachId)).size === items.length;
    if (!isUnique || answer.hasMore !== Boolean(answer.nextCursor)) return undefined;

    const { total, hasMore } = answer;
    if (keepPlace && hasMore && startsWith(held, items)) {
      return { total, items: [...items, ...held.slice(items.length)] };
    }

    if (cursor) this.usedCursors.add(cursor);
    else this.usedCursors.clear();
    this.nextCursor = answer.nextCursor;
    return { items, hasMore, total: cursor ? total || this.state.read().total : total };
  }
}

function startsWith(list: CoachSearchItem[], start: CoachSearchItem[]): boolean {
  return (
    list.length > start.length &&
    start.every(({ coachId }, place) => coachId === list[place]?.coachId)
  );
}
