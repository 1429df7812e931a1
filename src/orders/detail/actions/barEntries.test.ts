import { HOUR_MS } from '@/domain/durations';
import { testOrder } from '@/testing/testOrder';

import { barEntries } from './barEntries';

const lessonsFrom = (...hoursAhead: number[]) =>
  hoursAhead.map((hours) => ({
    start: new Date(Date.now() + hours * HOUR_MS).toISOString(),
    end: new Date(Date.now() + (hours + 3) * HOUR_MS).toISOString(),
  }));

test.each<[Record<string, unknown>, (string | undefined)[]]>([
  [{ orderStatus: 'pending_payment' }, ['pay']],
  [
    { orderStatus: 'pending_payment', paymentConfirming: true, canCancel: true },
    ['refresh', 'contact'],
  ],
  [{ orderStatus: 'pending_topup', paymentConfirming: true }, ['refresh', 'contact']],
  [{ orderStatus: 'draft', canCancel: true }, ['bookAgain']],
  [
    { orderStatus: 'coach_confirmed', canCancel: true },
    ['orders.action.rescheduleWindowHint', 'contact', 'cancel'],
  ],
  [{ orderStatus: 'reschedule_pending', canCancel: true }, [undefined, 'contact', 'cancel']],
  [{ orderStatus: 'class_in_progress', slots: lessonsFrom(-25, -1, 23) }, ['contact', 'dispute']],
  [
    { orderStatus: 'class_in_progress', slots: lessonsFrom(-25, -1) },
    ['confirmCompletion', 'dispute'],
  ],
  [{ orderStatus: 'refund_processing', canCancel: true }, []],
  [{ orderStatus: 'pending_payment', viewerRole: 'coach' }, []],
  [
    { orderStatus: 'disputed', viewerRole: 'coach', activeDisputeStatus: 'under_review' },
    ['orders.coach.escalatedHint', 'contact'],
  ],
  [{ orderStatus: 'paid_pending_coach_confirm', viewerRole: 'admin' }, []],
])('shows the actions for %j', (order, entries) => {
  const bar = barEntries(testOrder(order));
  expect(bar.map(({ sheet, move, hint }) => sheet ?? move ?? hint)).toEqual(entries);
});
