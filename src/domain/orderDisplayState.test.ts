/*
 * Checks the display state of orders from both sides and the timeline derived from it. The tests
 * build the state for a student and for a coach from the same order fields, then compare who acts
 * next, the suggested action and the description. The last test passes the state on to
 * getOrderTimelineSteps, so it covers the two functions together.
 */
import { getOrderTimelineSteps } from '@/orders/orderTimeline';

import { getOrderDisplayState } from './orderDisplayState';

// Each row holds the order, the next actor, then the student's action and the coach's action. The
// rows with paymentConfirming show that the flag takes the payment action away from the student.
test.each([
  [{ status: 'draft' }, 'none', 'none', 'none'],
  [{ status: 'pending_payment' }, 'student', 'pay_order', 'wait'],
  [{ status: 'pending_payment', paymentConfirming: true }, 'system', 'wait', 'wait'],
  [{ status: 'paid_pending_coach_confirm' }, 'coach', 'wait', 'coach_confirm'],
  [{ status: 'coach_confirmed' }, 'none', 'contact_counterparty', 'contact_counterparty'],
  [{ status: 'reschedule_pending' }, 'coach', 'wait', 'coach_review_reschedule'],
  [{ status: 'pending_topup' }, 'student', 'pay_topup', 'wait'],
  [{ status: 'pending_topup', paymentConfirming: true }, 'system', 'wait', 'wait'],
  [{ status: 'class_in_progress', lessonsRemain: true }, 'none', 'none', 'none'],
  [{ status: 'refunded' }, 'none', 'none', 'none'],
  [{ status: 'completed', hasReviewed: true }, 'none', 'none', 'none'],
  [
    { status: 'disputed', activeDisputeStatus: 'under_review' },
    'admin',
    'view_dispute',
    'view_dispute',
  ],
  [{ status: 'expired' }, 'none', 'none', 'none'],
])('%j: who acts next, and the suggested action for each role', (order, actor, ...actions) => {
  // The roles must stay in this order, since the actions in the table are compared by position.
  const states = ['student', 'coach'].map((viewerRole) =>
    getOrderDisplayState({ ...order, viewerRole }),
  );
  // Who acts next is a fact about the order, so both viewers must get the same answer even where
  // their actions differ.
  expect(states.map(({ nextActor }) => nextActor)).toEqual([actor, actor]);
  expect(states.map(({ primaryActionCode }) => primaryActionCode)).toEqual(actions);
});

test.each(['class_in_progress', 'completed', 'coach_rejected', 'refund_processing', 'refunded'])(
  'the coach does not read what is written for the learner of a lesson that is %s',
  (status) => {
    const [learner, coach] = ['student', 'coach'].map((viewerRole) =>
      getOrderDisplayState({ status, viewerRole }),
    );
    // Fails if one of these statuses loses its separate text for the coach, for example if both
    // roles got "descRefunded".
    expect(coach?.descriptionKey).not.toBe(learner?.descriptionKey);
    expect(coach?.primaryActionCode).toBe('none');
  },
);

// An order on the normal path has seven steps, while one that was rejected or is being refunded
// has only two. A null status is treated as unknown and also gets the short form.
test.each([
  ['paid_pending_coach_confirm', 'done done warning upcoming upcoming upcoming upcoming'],
  ['reschedule_pending', 'done done done upcoming upcoming upcoming upcoming'],
  ['completed', 'done done done done done done active'],
  ['coach_rejected', 'done blocked'],
  ['refund_processing', 'done active'],
  [null, 'done warning'],
])('shows the timeline of %s', (status, states) => {
  const steps = getOrderTimelineSteps(getOrderDisplayState({ status, viewerRole: 'student' }));
  // Joining the states checks their number and order at once.
  expect(steps.map(({ state }) => state).join(' ')).toBe(states);
});
