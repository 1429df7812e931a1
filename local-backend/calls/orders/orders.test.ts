/*
 * Plays whole order stories against a test backend, from booking to refund, reschedule, dispute or
 * review. A test signs in one or both sides, places an order or takes a sample one, acts through
 * the mobile API and compares what each side then reads. Deadlines are reached by setting the
 * backend's clock, so the order of clock moves and calls is part of each story. What the app
 * cannot do itself, such as placing an order at a chosen stage or reading sent mail, goes through
 * `control`.
 */
import { addDaysToDateKey, utcDateKey } from '../../../src/domain/dateKeys';
import { DAY_MS, HOUR_MS, MINUTE_MS } from '../../../src/domain/durations';
import { backendForTests } from '../../backendForTests';
import type { OrderRequest } from '../../control/orders';
import type { Message } from '../../core/Outbox';
import { iso } from '../../core/time';
import type { TimeSpan } from '../../data/calendars';
import { endOf, type Order, startOf } from '../../data/orders';
import { people, type Person } from '../../data/people';
import { sampleOrderId } from '../../data/sampleOrderIds';

const { call, control, signIn } = backendForTests();

/**
 * Binds the helpers to one signed-in client, so two people can take turns within a test. Only the
 * response body is returned, also for a refusal, which is why the tests look at `error` and not at
 * an HTTP status.
 */
async function as({ email }: Person) {
  const client = await signIn(email);
  // Only the first space is replaced: 'GET orders/7' is sent as 'GET /api/mobile/orders/7'.
  const ask = async (request: string, body?: object) =>
    (await call(request.replace(' ', ' /api/mobile/'), body, client)).body;
  return {
    ask,
    read: (id: string) => ask(`GET orders/${id}`),
    act: (id: string, action: string, body = {}) => ask(`POST orders/${id}/${action}`, body),
    points: async () => (await ask('GET account/points/summary')).data.available,
    /** The times to which the order can be moved. */
    async freeTimes(id: string): Promise<{ id: string }[]> {
      const today = utcDateKey(Date.now());
      // Lesson times beyond these 21 days are not asked for, so a test that looks for a slot has
      // to use one within them.
      const range = `startDate=${today}&endDate=${addDaysToDateKey(today, 21)}`;
      return (await ask(`GET orders/${id}/reschedule/availability?${range}`)).data.slots;
    },
  };
}

/**
 * The cast checks nothing. A refused request also resolves, with an `error` in place of the order,
 * and one test below relies on that.
 */
const place = (request: OrderRequest) => control('orders', request) as Promise<Order>;
/**
 * Sets an absolute time, while `aheadMs` adds to the current one: 47 hours and then 1 hour make
 * 48.
 */
const moveClockTo = (time: number) => control('clock', { to: new Date(time) });
const timesOf = ({ start, end }: TimeSpan) => ({ start: iso(start), end: iso(end) });
/**
 * The learner comes first and the coach second, and the tests destructure the pair in that order.
 */
const sides = () => Promise.all([as(people.learner), as(people.coach)]);

test('there is a sample order in every status, and each is listed in one tab', async () => {
  const [learner] = await sides();
  // One page has to hold the samples of all statuses, because the set below is built from this
  // page alone.
  const { items, counts } = (await learner.ask('GET orders?tab=all&pageSize=50')).data;
  expect(new Set(items.map(({ status }: Order) => status)).size).toBe(14);
  // Takes the total out, so that `tabs` holds just the separate tabs. Their sum is one less than
  // the total because there is exactly one draft: a second sample draft would break this equation.
  const { all, ...tabs }: Record<string, number> = counts;
  // A draft is listed under "all" only.
  expect(Object.values(tabs).reduce((sum, count) => sum + count) + 1).toBe(all);
  expect(tabs.completed).toBeGreaterThan(20);
});

test('only the two sides can read an order, each with their own fields and actions', async () => {
  const [learner, coach] = await sides();
  const id = sampleOrderId('awaitingCoach');
  // Someone who is on neither side gets the same answer as for an order that does not exist, so
  // the response does not reveal it.
  expect((await (await as(people.secondLearner)).read(id)).error).toBe('ORDER_NOT_FOUND');
  expect(await learner.read(id)).not.toHaveProperty('coachEarnings');
  expect((await coach.read(id)).coachEarnings).toMatchObject({ displayAmount: 38_250 });
  // The three refusals have different causes: an action of the other side, a missing visa
  // acknowledgement, and an action that does not fit the order's status.
  expect((await learner.act(id, 'coach-reject')).error).toBe('NOT_ALLOWED');
  expect((await coach.act(id, 'coach-approve')).error).toBe('COACH_VISA_ACK_INCOMPLETE');
  expect((await learner.act(id, 'confirm-completion')).error).toBe('ORDER_STATUS_INVALID');
});

// Each row gives how far the order gets, the moment to look at it, and the status expected then.
// Rows in pairs enclose a deadline: an unpaid order still waits after 44 minutes and is cancelled
// at 45, and a paid one waits 25 hours before the lesson but is refunded at 23. The functions take
// the order because its times are known only after it is placed.
test.each<[OrderRequest['upTo'] & string, (order: Order) => number, string]>([
  ['placed', ({ createdAt }) => createdAt + 44 * MINUTE_MS, 'pending_payment'],
  ['placed', ({ createdAt }) => createdAt + 45 * MINUTE_MS, 'cancelled'],
  ['paid', (order) => startOf(order) - 25 * HOUR_MS, 'paid_pending_coach_confirm'],
  ['paid', (order) => startOf(order) - 23 * HOUR_MS, 'refunded'],
  ['accepted', startOf, 'class_in_progress'],
  ['accepted', endOf, 'pending_completion_confirmation'],
  ['accepted', (order) => endOf(order) + 3 * DAY_MS, 'completed'],
])('an order that is %s changes its status at the right time (%#)', async (upTo, when, status) => {
  const order = await place({ upTo });
  await moveClockTo(when(order));
  expect((await (await as(people.learner)).read(order.id)).orderStatus).toBe(status);
});

test('a cancellation needs a current preview, and returns money, points and time only once', async () => {
  const [learner, coach] = await sides();
  await control('clock', { aheadMs: HOUR_MS });
  // Read before the order spends 1000 points, so that the last comparison covers both the spending
  // and the return.
  const before = await learner.points();
  const { id, slots, price } = await place({ points: 1000 });
  const preview = async () => (await learner.ask(`GET orders/${id}/cancel`)).data;

  // This preview is taken before the coach accepts. Accepting changes the order, so sending the
  // preview back afterwards is answered with 'stale' and cancels nothing.
  const old = await preview();
  const visaAck = {
    visaWorkAuthorization: true,
    soleLegalLiability: true,
    indemnifyPlatform: true,
  };
  await coach.act(id, 'coach-approve', { visaAck });
  expect((await learner.act(id, 'cancel', old)).data.status).toBe('stale');

  const fresh = await preview();
  expect(fresh).toMatchObject({ cashRefundAmount: 44_000, pointsRefund: 1000 });
  expect((await learner.act(id, 'cancel', fresh)).data.success).toBe(true);
  // Sending the same cancellation again also reports success, as a phone may repeat it. The points
  // balance below shows that the repetition returned nothing more.
  expect((await learner.act(id, 'cancel', fresh)).data.success).toBe(true);
  expect((await preview()).status).toBe('accepted');
  const { items } = (await coach.ask('GET account/notifications?limit=50')).data;
  expect(
    items.find((item: { group_key: string }) => item.group_key === `order:${id}`).body,
  ).toContain('This time can be booked again');

  // The refund is not complete at once; a minute later it has succeeded.
  await control('clock', { aheadMs: MINUTE_MS });
  expect((await learner.read(id)).refund).toMatchObject({
    status: 'succeeded',
    amount: price.payable,
  });
  // The 1000 points were taken and given back once, which restores the old balance. A second
  // return would make it `before + 1000`.
  expect(await learner.points()).toBe(before);
  // The cancelled order can no longer be moved, so the free times are read through another order
  // of the same learner.
  const free = await learner.freeTimes(sampleOrderId('confirmed'));
  expect(free.map((slot) => slot.id)).toContain(slots[0]?.id);
});

test('an accepted order cannot be cancelled too late', async () => {
  const [learner] = await sides();
  const id = sampleOrderId('tooLateToCancel');
  // The preview already says that cancelling is blocked. Sending it anyway gives the status
  // 'blocked' as data, not an `error`.
  const { data } = await learner.ask(`GET orders/${id}/cancel`);
  expect(data).toMatchObject({ canExecute: false, blockedReason: 'LATE_NONREFUNDABLE' });
  expect((await learner.act(id, 'cancel', data)).data.status).toBe('blocked');
});

test('the learner can read why the coach declined, also once the refund is complete', async () => {
  const [learner, coach] = await sides();
  const id = sampleOrderId('awaitingCoach');
  await coach.act(id, 'coach-reject', { reason: 'I have hurt my knee.' });
  expect((await learner.read(id)).refund.reason).toBe('I have hurt my knee.');
  // Completing the refund changes the title of the order's notification, and its text must still
  // carry the coach's words.
  await control('clock', { aheadMs: MINUTE_MS });
  const { items } = (await learner.ask('GET account/notifications')).data;
  const news = items.find((item: { group_key: string }) => item.group_key === `order:${id}`);
  expect(news).toMatchObject({ title: 'Your refund is complete' });
  expect(news.body).toContain('I have hurt my knee.');
});

test('booking at the last possible time leaves the coach half a day to answer', async () => {
  const [, coach] = await sides();
  // This order is never paid. It supplies the start of the default lesson, and its time must be
  // free again before the same lesson can be booked below.
  const unpaid = await place({ upTo: 'placed' });
  const start = startOf(unpaid);
  await moveClockTo(start - 36.1 * HOUR_MS);
  expect((await coach.read(unpaid.id)).orderStatus).toBe('cancelled');
  const tooSoon = await place({ times: [[11, 'morning']] });
  expect(tooSoon).toMatchObject({ error: 'SLOT_NOT_FOUND' });
  const { id } = await place({});
  // The booking was made 36.1 hours before the start and still waits at 24.1 hours, so the coach
  // has had 12 hours. The refund at 23 hours is covered by the table above.
  await moveClockTo(start - 24.1 * HOUR_MS);
  expect((await coach.read(id)).orderStatus).toBe('paid_pending_coach_confirm');
});

test('the coach is asked again a day before a request ends, sees the first to end on top, and is told why it ended', async () => {
  const coach = await as(people.coach);
  // The later lesson is booked first. The list would therefore show the wrong order on top if it
  // were sorted by booking time and not by deadline.
  const late = await place({ times: [[13, 'afternoon']] });
  const soon = await place({});
  const declined = await place({ times: [[14, 'afternoon']] });
  // Gives a title and an event count for each notification of one order, and an empty list once
  // there is none. A count of 2 means that the same notification was raised again, not that a
  // second one was added.
  const titlesOf = async ({ id }: Order) => {
    const { items } = (await coach.ask('GET account/notifications?limit=50')).data;
    return items
      .filter((item: { group_key: string }) => item.group_key === `order:${id}`)
      .map((item: { title: string; event_count: number }) => [item.title, item.event_count]);
  };
  const asked = 'A new booking waits for your answer';
  expect([await titlesOf(soon), await titlesOf(declined)]).toEqual([[[asked, 1]], [[asked, 1]]]);
  await coach.act(declined.id, 'coach-reject');
  expect(await titlesOf(declined)).toEqual([]);
  const open = (await coach.ask('GET coach/orders?tab=action_required')).data.items;
  const numbers = open.map((order: { id: string }) => order.id);
  expect(numbers.indexOf(soon.id)).toBeLessThan(numbers.indexOf(late.id));
  const deadlines = open.map((order: { answer_by: string | null }) => order.answer_by);
  expect(deadlines).not.toContain(null);
  // The copy keeps `sort` from reordering the list it is compared with. Without a comparator it
  // compares text, which agrees with time order as long as the deadlines are ISO times in one
  // format.
  expect(deadlines).toEqual([...deadlines].sort());

  // Two days before the lesson the unanswered request is raised again, so its count goes from 1 to
  // 2. One day before the lesson the request ends, and a new title with a count of 1 takes its
  // place.
  await moveClockTo(startOf(soon) - 2 * DAY_MS);
  expect(await titlesOf(soon)).toEqual([[asked, 2]]);
  await moveClockTo(startOf(soon) - DAY_MS);
  expect(await titlesOf(soon)).toEqual([
    ['You did not answer in time, the student is refunded', 1],
  ]);
});

test('during a reschedule request the learner can cancel the order, and an unanswered request expires', async () => {
  const [learner, coach] = await sides();
  const ignored = await place({ upTo: 'accepted' });
  // A different day, because two orders cannot hold the same lesson time.
  const cancelled = await place({ upTo: 'accepted', times: [[13, 'afternoon']] });
  // Both times come from the end of one list, and each order asks for its own, so neither request
  // can take the other's slot.
  const [first, second] = (await learner.freeTimes(ignored.id)).slice(-2);
  const ask = ({ id }: Order, slot = first) =>
    learner.act(id, 'reschedule', { slotIds: [slot?.id], slots: [slot] });
  await ask(ignored);
  await ask(cancelled, second);

  const { data: preview } = await learner.ask(`GET orders/${cancelled.id}/cancel`);
  // The open reschedule request does not reduce the refund: the whole payable amount comes back.
  expect(preview.cashRefundAmount).toBe(cancelled.price.payable);
  expect((await learner.act(cancelled.id, 'cancel', preview)).data.success).toBe(true);

  await control('clock', { aheadMs: DAY_MS });
  // An expired request counts as rejected but does not use up the learner's reschedule, so the
  // order can be moved again.
  expect(await learner.read(ignored.id)).toMatchObject({
    orderStatus: 'coach_confirmed',
    canReschedule: true,
    rescheduleUsed: false,
    reschedule: { approvedAt: null, rejectedReason: 'reschedule_unanswered' },
  });
  for (const [side, title] of [
    [learner, 'Your coach did not answer in time'],
    [coach, 'You did not answer in time'],
  ] as const) {
    const { items } = (await side.ask('GET account/notifications')).data;
    expect(JSON.stringify(items)).toContain(title);
  }
  const free = await learner.freeTimes(ignored.id);
  // One time is released by the expiry, the other by the cancellation.
  expect(free.map(({ id }) => id)).toEqual(expect.arrayContaining([first?.id, second?.id]));
});

test('a more expensive time stays reserved until the deadline for its price difference, and can be requested again afterwards', async () => {
  const [learner, coach] = await sides();
  const { id } = await place({ upTo: 'accepted' });
  const slots = (await learner.freeTimes(id)).slice(-2);
  const slotIds = slots.map((slot) => slot.id);
  // Looks through another order, since the question is whether the time is offered for other
  // bookings.
  const isOffered = async () =>
    (await learner.freeTimes(sampleOrderId('confirmed'))).some((slot) => slot.id === slotIds[0]);

  // Two ids with the details of only one slot. The two lists have to agree, or the request is
  // refused before it reaches the coach.
  const otherTimes = { slotIds, slots: slots.slice(1) };
  expect((await learner.act(id, 'reschedule', otherTimes)).error).toBe('SLOT_MISMATCH');
  await learner.act(id, 'reschedule', { slotIds, slots });
  await coach.act(id, 'reschedule/approve');
  expect((await learner.read(id)).rescheduleTopup.requiredAmount).toBe(45_000);
  // The coach has approved, but 45,000 is still to be paid. Until then the new time is held and
  // the order keeps its old one.
  expect(await isOffered()).toBe(false);

  // A day passes without the payment. The order is back to its booked 3 hours, the held time is
  // released, and the same request is accepted again.
  await control('clock', { aheadMs: DAY_MS });
  expect(await learner.read(id)).toMatchObject({ orderStatus: 'coach_confirmed', hours: 3 });
  expect(await isOffered()).toBe(true);
  expect((await learner.act(id, 'reschedule', { slotIds, slots })).ok).toBe(true);
});

test('one of three days is moved at the booked price, and the other two stay reserved', async () => {
  const [learner, coach] = await sides();
  const days: OrderRequest['times'] = [11, 12, 13].map((day) => [day, 'afternoon']);
  const { id, slots, price } = await place({ upTo: 'accepted', times: days });
  const { data: prices } = await coach.ask('GET coach/pricing/bootstrap');
  // The coach's price rises after the booking. The unchanged payable amount at the end shows that
  // the moved day still costs what was booked.
  const dearer = { privatePriceJpy: prices.current[0].private_price_jpy + 1_000 };
  await coach.ask('PUT coach/pricing', { ...dearer, expectedVersion: prices.version });

  const [first, second, third] = slots.map((slot) => slot.id);
  const free = await learner.freeTimes(id);
  const other = free.at(-1)?.id;
  // Details are sent only for ids found among the free times, in the order of that list and not of
  // the ids.
  const ask = (...slotIds: unknown[]) =>
    learner.act(id, 'reschedule', {
      slotIds,
      slots: free.filter((slot) => slotIds.includes(slot.id)),
    });
  // Answers for the first, second, third and new time, in this order, whether others could book
  // them.
  const bookable = async () => {
    const offered = await learner.freeTimes(sampleOrderId('confirmed'));
    return [first, second, third, other].map((wanted) =>
      offered.some((slot) => slot.id === wanted),
    );
  };

  expect((await ask(first, second, third)).error).toBe('SLOT_MISMATCH');
  await ask(first, other, third);
  await coach.act(id, 'reschedule/reject');
  // After the rejection the three booked days stay reserved and only the new time is free. After
  // the approval below it is the reverse for two of them: the second day is free and the new time
  // is taken.
  expect(await bookable()).toEqual([false, false, false, true]);
  await ask(first, other, third);
  await coach.act(id, 'reschedule/approve');
  expect(await bookable()).toEqual([false, true, false, false]);
  expect(await learner.read(id)).toMatchObject({
    orderStatus: 'coach_confirmed',
    payableAmount: price.payable,
  });
});

/** How many lessons were announced to the second learner. */
async function reminders(): Promise<number> {
  // Counts everything sent to this address so far, not just since the last call, so the expected
  // numbers grow through a test. The subject has to match exactly.
  const sent = (await control(`outbox?to=${people.secondLearner.email}`)) as Message[];
  return sent.filter(({ subject }) => subject === '課程將在 24 小時內開始').length;
}

test('each day is announced once, and a booking is confirmed only once its last lesson has begun', async () => {
  const learner = await as(people.secondLearner);
  const { id, slots } = await place({
    learnerId: people.secondLearner.id,
    upTo: 'accepted',
    times: [
      [11, 'morning'],
      [11, 'afternoon'],
      [13, 'morning'],
    ],
  });
  // Both lessons of day 11 are over and were announced with one message. The lesson on day 13 is
  // still ahead, so the booking cannot be confirmed yet. `NaN` only satisfies the type if a slot
  // is missing.
  await moveClockTo((slots[1]?.end ?? NaN) + HOUR_MS);
  expect((await learner.act(id, 'confirm-completion')).error).toBe('NOT_ALLOWED');
  expect(await reminders()).toBe(1);
  // The start of the last lesson is enough to confirm; its end need not be reached.
  await moveClockTo(slots[2]?.start ?? NaN);
  expect(await reminders()).toBe(2);
  expect((await learner.act(id, 'confirm-completion')).ok).toBe(true);
});

test.each([
  ['earlier', 8, 8],
  ['later', 19, 16],
])(
  'moved to a day that is %s, a lesson keeps the earlier free-cancellation deadline',
  async (_, to, from) => {
    const [learner, coach] = await sides();
    // An unpaid order on the target day supplies the ids and times of the wanted slots. Moving the
    // clock to the end of its hold frees them for the request.
    const other = await place({ upTo: 'placed', times: [[to, 'afternoon']] });
    await moveClockTo(other.holdExpiresAt);
    const { id, slots } = await place({ upTo: 'accepted', times: [[16, 'afternoon']] });
    const wanted = { slotIds: other.slots.map((slot) => slot.id), slots: other.slots.map(timesOf) };
    expect((await learner.act(id, 'reschedule', wanted)).ok).toBe(true);
    await coach.act(id, 'reschedule/approve');
    const { data } = await learner.ask(`GET orders/${id}/cancel`);
    // The deadline is two days before the earlier of the two lessons, counted here from the booked
    // day 16. Moved to day 8 it is 16 - 8 + 2 = 10 days before the booked start; moved to day 19
    // it remains 16 - 16 + 2 = 2 days before it.
    const deadline = (slots[0]?.start ?? NaN) - (16 - from + 2) * DAY_MS;
    expect(Date.parse(data.freeCancelDeadlineAt)).toBe(deadline);
  },
);

test('a report that the coach ignores goes to the platform after two days', async () => {
  const [learner, coach] = await sides();
  const id = sampleOrderId('awaitingCompletion');
  await learner.act(id, 'dispute', {
    reasonCode: 'coach_absent',
    description: 'Nobody came to the lift.',
  });
  // 47 hours are just short of the limit. The further hour below makes 48, and the report changes
  // hands.
  await control('clock', { aheadMs: 47 * HOUR_MS });
  expect((await learner.read(id)).activeDisputeStatus).toBe('submitted');
  await control('clock', { aheadMs: HOUR_MS });
  expect((await learner.read(id)).activeDisputeStatus).toBe('under_review');
  for (const side of [learner, coach]) {
    const { items } = (await side.ask('GET account/notifications')).data;
    expect(JSON.stringify(items)).toContain('order.dispute_unanswered');
  }
});

test('a report between two lessons stops no reminder, and decided for the coach it pays nothing before the last one', async () => {
  const [learner, coach] = [await as(people.secondLearner), await as(people.coach)];
  const { id, slots } = await place({
    learnerId: people.secondLearner.id,
    upTo: 'accepted',
    times: [
      [11, 'morning'],
      [13, 'morning'],
      [15, 'morning'],
    ],
  });
  // Missing starts become `NaN`, which keeps the type a number.
  const [first = NaN, second = NaN, third = NaN] = slots.map(({ start }) => start);
  const report = () =>
    learner.act(id, 'dispute', {
      reasonCode: 'coach_absent',
      description: 'Nobody came to the lift.',
    });
  await moveClockTo(first + HOUR_MS);
  await report();
  await moveClockTo(second);
  // The second lesson is announced although the report about the first is still open.
  expect(await reminders()).toBe(2);

  // Decides the report for the coach. With the third lesson still ahead, the order returns to
  // being in progress and the earnings stay an estimate.
  await control(`orders/${id}/pay`, {});
  expect((await learner.read(id)).orderStatus).toBe('class_in_progress');
  expect((await coach.read(id)).coachEarnings.settlementStatus).toBe('estimated');
  await moveClockTo(third + HOUR_MS);
  expect(await reminders()).toBe(3);
  // A decided report does not prevent a new one about a later lesson.
  expect((await report()).ok).toBe(true);
});

test('completing and reviewing are rewarded only once, and a review cannot be edited after 30 days', async () => {
  const [learner, coach] = await sides();
  const id = sampleOrderId('awaitingCompletion');
  const before = await learner.points();
  // Every action is sent twice, with the same body for simplicity. The 350 points are the reward
  // for completing and reviewing together; paying either of them again would exceed that.
  for (const action of ['confirm-completion', 'confirm-completion', 'review', 'review']) {
    await learner.act(id, action, { overallScore: 8, content: 'Patient and clear.' });
  }
  expect(await learner.points()).toBe(before + 350);
  expect((await coach.read(id)).coachEarnings.settlementStatus).toBe('settled');
  expect((await coach.ask('GET coach/reviews')).data.items[0].content).toBe('Patient and clear.');

  await control('clock', { aheadMs: 31 * DAY_MS });
  const edited = await learner.ask(`PATCH orders/${id}/review`, { overallScore: 2 });
  expect(edited.error).toBe('REVIEW_EDIT_WINDOW_EXPIRED');
});
