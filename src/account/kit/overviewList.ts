import { heldState } from '@/runtime/heldState';
import { PagedList } from '@/runtime/pagedList';
import type { AccountApiResult, AccountPage } from '@/session/accountService';

/** The three calls of a page that heads its list with a summary. */
export interface OverviewCalls<Summary, Terms, Item> {
  summary: () => Promise<AccountApiResult<Summary>>;
  /** What must not be shown once it may be out of date, such as rules or a link. */
  terms: () => Promise<AccountApiResult<Terms>>;
  page: (cursor?: string) => Promise<AccountApiResult<AccountPage<Item>>>;
}

interface Overview<Summary, Terms> {
  summary?: Summary | undefined;
  terms?: Terms | undefined;
  /** Of the last load. */
  failed?: { summary: boolean; terms: boolean; list: boolean } | undefined;
}

/** Loads the three together. A failure keeps the earlier summary or list, and clears the terms. */
export class OverviewList<Summary, Terms, Item extends { id: string }> {
  readonly overview = heldState<Overview<Summary, Terms>>({});
  readonly pages: PagedList<Item, AccountPage<Item>, string>;

  constructor(
    private readonly calls: OverviewCalls<Summary, Terms, Item>,
    private readonly onPageFailure: () => void,
  ) {
    this.pages = new PagedList({
      idOf: ({ id }) => id,
      load: (cursor, signal) => (cursor ? this.loadPage(cursor, signal) : this.loadAll(signal)),
    });
  }

  private async loadAll(signal: AbortSignal) {
    const { calls, overview } = this;
    const [summary, terms, page] = await Promise.all([
      calls.summary(),
      calls.terms(),
      calls.page(),
    ]);
    if (signal.aborted) return page;
    overview.change({
      ...(summary.ok && { summary: summary.data }),
      terms: terms.ok ? terms.data : undefined,
      failed: { summary: !summary.ok, terms: !terms.ok, list: !page.ok },
    });
    return page;
  }

  private async loadPage(cursor: string, signal: AbortSignal) {
    const page = await this.calls.page(cursor);
    if (!page.ok && !signal.aborted) this.onPageFailure();
    return page;
  }
}
