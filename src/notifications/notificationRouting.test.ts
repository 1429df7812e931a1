/*
 * Tests which page a notification opens for a given payload and role, and how its texts are
 * prepared for the page's parameters. The table covers the choice of page, and the two tests after
 * it cover the texts.
 */
import { resolvePushNavigationPlan } from './notificationRouting';

const ID = '0f8fad5b-d9cb-469f-a165-70867728950e';
/**
 * Differs from the first id only in its version digit, 6 instead of 4, and is not accepted as an
 * id.
 */
const VERSION_6 = '0f8fad5b-d9cb-669f-a165-70867728950e';
const coach = 'coach';
const learner = 'student_parent';

// Without a role, the audience is not checked. An order_id of 'a' hides the valid orderId and
// leads to the list, while null lets orderId through.
test.each([
  [{ scenario: ' message.new ', thread_id: ID.toUpperCase() }, null, `ThreadDetail ${ID}`],
  [{ scenario: 'message.new', threadId: VERSION_6 }, learner, 'ThreadList'],
  [{ scenario: 'order.payment_received_coach', orderId: ID }, coach, `OrderDetail ${ID}`],
  [{ scenario: 'order.payment_received_coach', orderId: ID }, null, `OrderDetail ${ID}`],
  [{ scenario: 'order.payment_received_coach', orderId: ID }, learner, 'NotificationDetail'],
  [{ scenario: 'order.payment_received_coach', orderId: ID }, 'admin', 'NotificationDetail'],
  [{ scenario: 'order.coach_confirmed_student', order_id: 'a', orderId: ID }, null, 'OrdersList'],
  [
    { scenario: 'order.coach_confirmed_student', order_id: null, orderId: ID },
    null,
    `OrderDetail ${ID}`,
  ],
  [{ scenario: 'order.cancelled_coach' }, coach, 'CoachOrders'],
  [{ scenario: 'order.cancelled_unpaid_student' }, learner, 'OrdersList'],
  [{ scenario: 'order.auto_completed_coach', orderId: ID }, coach, 'CoachWallet'],
  [{ scenario: 'review.pending_reminder_student', orderId: ID }, learner, `Review ${ID}`],
  [{ scenario: 'auth.registration_complete' }, learner, 'ProfileDashboard'],
  [{ scenario: 'points.ledger_change' }, coach, 'Points'],
  [{ scenario: 'coach.onboarding_approved' }, coach, 'CoachOnboarding'],
  [
    { scenario: 'order.of_a_later_version', kind: 'order', orderId: ID },
    coach,
    `OrderDetail ${ID}`,
  ],
  [{ kind: 'message', thread_id: ID }, coach, `ThreadDetail ${ID}`],
  [{ kind: 'review', orderId: ID }, learner, 'NotificationDetail'],
  [null, null, 'NotificationDetail'],
])('%j opens for %s: %s', (payload, role, opened) => {
  const { screen, params } = resolvePushNavigationPlan(payload, role);
  const id = params && 'id' in params ? params.id : undefined;
  expect([screen, id].filter(Boolean).join(' ')).toBe(opened);
});

// Control characters become spaces before trimming, so the title ends up empty and is left out.
// The body keeps 800 characters: four for 'A B ' and 796 more.
test('a notification without a subject opens its own page, with its texts cleaned and shortened', () => {
  const page = resolvePushNavigationPlan({ notificationId: ID.toUpperCase() }, null, {
    title: '\u0007 \n',
    body: `\tA\nB ${'c'.repeat(1000)}`,
  });
  expect(page).toEqual({
    tab: 'AccountTab',
    screen: 'NotificationDetail',
    params: { id: ID, body: `A B ${'c'.repeat(796)}` },
  });
});

// An emoji takes two units, so the kept text has 199. The cut at 200 splits the last emoji, and
// only its half is removed.
test('an emoji that would be cut in half is left out', () => {
  const kept = `🎿${'a'.repeat(197)}`;
  const { params } = resolvePushNavigationPlan({}, learner, { title: `${kept}🎿` });
  expect(params).toMatchObject({ title: kept });
});
