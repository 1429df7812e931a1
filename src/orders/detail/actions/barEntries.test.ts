import { testOrder } from '@/testing/testOrder';

import { barEntries } from './barEntries';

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
