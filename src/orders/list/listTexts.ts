import type { OrderListItem, OrderListTab, OrderViewer } from '../orderTypes';
import { isTimestamp } from '../records/values';

export const TAB_TEXTS = {
  action_required: { label: 'tabActionRequired', sort: 'sortActionRequired' },
  scheduled: { label: 'tabScheduled', sort: 'sortScheduled' },
  active: { label: 'tabActive', sort: 'sortActive' },
  completed: { label: 'tabCompleted', sort: 'sortHistory' },
  mobile_closed: { label: 'tabClosed', sort: 'sortHistory' },
  all: { label: 'viewAll', sort: 'sortAll' },
} as const satisfies Record<OrderListTab, object>;

export const listTextsOf = (view: OrderViewer) =>
  view === 'coach' ? ('orders.coachList' as const) : ('orders.list' as const);

/** Names the sort order. A server that sends no deadlines sorts open tasks by how long they wait. */
export function sortTextOf(view: OrderViewer, tab: OrderListTab, items: readonly OrderListItem[]) {
  const hasDeadlines =
    items.length === 0 || items.some(({ answer_by: deadline }) => isTimestamp(deadline));
  const texts = tab === 'action_required' && !hasDeadlines ? 'orders.list' : listTextsOf(view);
  return `${texts}.${TAB_TEXTS[tab].sort}` as const;
}
