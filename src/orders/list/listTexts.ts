import type { OrderListTab, OrderViewer } from '../orderTypes';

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
