import type { AccountPage } from '@/accountApi/callAccountApi';
import type { ApiResult } from '@/runtime/network/apiClient';
import { ObservableState } from '@/runtime/ObservableState';
import { PagedList } from '@/runtime/PagedList';

/** The three requests of a page with a summary above a list. */
export interface OverviewCalls<Summary, Terms, Item> {
  summary: () => Promise<ApiResult<Summary>>;
  /** Data that must never be shown when it may be outdated, such as rules or a link. */
  terms: () => Promise<ApiResult<Terms>>;
  page: (cursor?: string) => Promise<ApiResult<AccountPage<Item>>>;
}

interface Overview<Summary, Terms> {
  summary?: Summary | undefined;
  terms?: Terms | undefined;
  /** Which requests failed in the last load. */
  failed?: { summary: boolean; terms: boolean; list: boolean } | undefined;
}

/**
 * Loads summary, terms and list together. On failure, the previous summary and list are kept, but
 * the terms are cleared.
 */
export class OverviewList<Summary, Terms, Item extends { id: string }> {
  readonly overview = new ObservableState<Overview<Summary, Terms>>({});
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
