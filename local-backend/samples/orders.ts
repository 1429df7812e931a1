/*
 * Plays sample orders from booking to their present status with the same rules that real orders
 * use. A story says when the order was booked, which lesson it is for and which actions follow;
 * addStory places the order and runs those actions at moments in the past. Changes that come with
 * time alone are applied before each action and once more at the end. A status therefore results
 * from the story and is mostly not written directly.
 */
import { DAY_MS, HOUR_MS, MINUTE_MS } from '../../src/domain/durations';
import type { Backend } from '../backendContext';
import { endOf, type Order } from '../data/orders';
import { people } from '../data/people';
import { sampleOrderId, type SampleOrderName } from '../data/sampleOrderIds';
import { acceptOrder, declineOrder } from '../rules/orders/booking';
import { cancelOrder } from '../rules/orders/cancellation';
import { confirmCompletion, disagreeWithDispute, reportProblem } from '../rules/orders/completion';
import { applyDueChanges } from '../rules/orders/dueChanges';
import { takePayment } from '../rules/orders/payments';
import { closingRefundOf } from '../rules/orders/refunds';
import { approveReschedule, requestReschedule } from '../rules/orders/reschedules';
import { writeReview } from '../rules/orders/reviews';
import { assignSlots } from '../rules/slots';
import {
  openSampleTimes,
  placeSampleOrder,
  sampleCoach,
  type SampleLesson,
  type SampleTime,
} from './sampleLesson';

type Act = (backend: Backend, order: Order) => void;

/**
 * `booked` counts back from the load of the data set, while the days in `times` count forward from
 * it, so a past lesson has negative days there.
 */
interface Story extends SampleLesson {
  name?: SampleOrderName;
  /** The number of days since the booking. */
  booked: number;
  /** The actions after the booking, 15 minutes apart. */
  then: Act[];
  /** The actions after the end of the lesson. */
  afterwards?: Act[];
}

const pay: Act = (backend, order) => takePayment(backend, order, 'credit_card');
const payByAlipay: Act = (backend, order) => takePayment(backend, order, 'alipay');
const cancel: Act = (backend, order) => cancelOrder(backend, order, order.id);
/**
 * Payment has to come before the coach's acceptance. Stories that need more spread this list into
 * a new one.
 */
const agreed = [pay, acceptOrder];

/**
 * Opens the wanted times in the calendar of the order's own coach first, because the request needs
 * the ids of existing slots.
 */
const askFor =
  (...times: SampleTime[]): Act =>
  (backend, order) => {
    const coach = sampleCoach(backend.state, order.coachId);
    requestReschedule(backend, order, openSampleTimes(backend.state, coach, times));
  };

/**
 * Delays a refund by a week. Without this it would be completed within seconds, and no sample would
 * show a refund in progress.
 */
const slowly =
  (act: Act): Act =>
  (backend, order) => {
    // The refund is looked up only afterwards, because the act is what closes the order. An order
    // without a refund is left alone.
    act(backend, order);
    const refund = closingRefundOf(order);
    if (refund) refund.dueAt += 7 * DAY_MS;
  };

/** On the web site, people can save unfinished bookings as drafts, which reserve no time. */
const leaveAsDraft: Act = ({ state }, order) => {
  // The status is set directly here, and the slots that the booking took are then released by
  // assigning them to no order.
  order.status = 'draft';
  assignSlots(state, order.coachId, order.slots, null);
};

const report =
  (reason: string, text: string): Act =>
  (backend, order) =>
    reportProblem(backend, order, reason, text);

const disagree: Act = (backend, order) =>
  disagreeWithDispute(backend, order, 'The upper lifts closed at two, so we went on below.');

/**
 * The coach's reply is not part of writing a review, so it is added to the stored review
 * afterwards.
 */
const review =
  (content: string, reply: string | null = null): Act =>
  ({ state }, order) => {
    const scores = { teaching_quality: 10, safety: 10, communication: 8 };
    writeReview(state, order, { overallScore: 10, scores, tags: ['encouraging'], content });
    if (order.review) order.review.reply = reply;
  };

const morning = (day: number): SampleTime => [day, 'morning'];
const afternoon = (day: number): SampleTime => [day, 'afternoon'];

/**
 * Values in `more` replace the defaults as a whole: `afterwards: []` leaves the lesson
 * unconfirmed, and other `times` do not move the booking. A lesson 5 days ago was booked 14 days
 * ago.
 */
const pastLesson = (daysAgo: number, more: Partial<Story> = {}): Story => ({
  times: [morning(-daysAgo)],
  booked: daysAgo + 9,
  then: agreed,
  afterwards: [confirmCompletion],
  ...more,
});

const inChamonix = { coachId: people.coachAbroad.id };

/**
 * Some stories rely on time alone: 'cancelled' and 'unpaid' have no actions, so only
 * applyDueChanges can alter them after the booking. Among the plain lessons, the one 324 days ago
 * uses 600 points, while 336 is divisible by three but too old and uses none.
 */
const STORIES: Story[] = [
  ...[346, 344, 336, 324, 322, 313, 312, 311, 66, 53, 52, 47, 41, 36, 33, 27, 24, 21, 16].map(
    (daysAgo) => pastLesson(daysAgo, { points: daysAgo % 3 === 0 && daysAgo < 330 ? 600 : 0 }),
  ),
  ...[64, 38, 19].map((daysAgo) => pastLesson(daysAgo, inChamonix)),
  pastLesson(45, {
    name: 'reviewClosed',
    afterwards: [
      confirmCompletion,
      review(
        'I linked my first real carving turns before lunch. Calm, exact and a lot of fun.',
        'Thank you, Mia! Next time we take those turns to the steeper side.',
      ),
    ],
  }),
  pastLesson(9, {
    name: 'reviewed',
    afterwards: [confirmCompletion, review('Knee-deep powder, and for once I enjoyed every turn.')],
  }),
  pastLesson(6, { name: 'completed', afterwards: [] }),
  pastLesson(5, {
    name: 'disputeUnderReview',
    times: [afternoon(-5)],
    afterwards: [report('not_completed', 'The lesson ended an hour early.'), disagree],
  }),
  pastLesson(1, {
    name: 'disputed',
    times: [afternoon(-1)],
    afterwards: [report('coach_absent', 'I waited forty minutes at the gondola.')],
  }),
  pastLesson(2, { name: 'awaitingCompletion', afterwards: [] }),
  { name: 'inProgress', times: [-1, 0, 1].map(morning), booked: 12, then: agreed },
  { name: 'tooLateToCancel', times: [afternoon(1)], booked: 11, then: agreed },
  { name: 'refunded', times: [morning(-8)], booked: 20, points: 400, then: [pay, cancel] },
  { name: 'cancelled', times: [morning(-4)], booked: 15, then: [] },
  { name: 'draft', times: [morning(30)], booked: 14, then: [leaveAsDraft] },
  {
    name: 'confirmed',
    times: [morning(5), afternoon(5)],
    booked: 8,
    points: 500,
    note: 'I ski red runs and would like to try powder.',
    then: agreed,
  },
  {
    name: 'confirmedGroup',
    times: [morning(12)],
    booked: 7,
    adults: 2,
    children: 1,
    then: [payByAlipay, acceptOrder],
  },
  { name: 'inEuros', ...inChamonix, times: [morning(20)], booked: 6, points: 300, then: agreed },
  {
    name: 'rescheduled',
    times: [morning(14)],
    booked: 5,
    then: [...agreed, askFor(afternoon(15)), approveReschedule],
  },
  { name: 'declined', times: [afternoon(9)], booked: 3, then: [pay, slowly(declineOrder)] },
  { name: 'refunding', times: [morning(16)], booked: 2, points: 200, then: [pay, slowly(cancel)] },
  {
    name: 'reschedulePending',
    times: [morning(8)],
    booked: 0.3,
    then: [...agreed, askFor(morning(10))],
  },
  {
    name: 'awaitingTopup',
    times: [morning(17)],
    booked: 0.2,
    then: [...agreed, askFor(morning(18), afternoon(18)), approveReschedule],
  },
  { name: 'awaitingCoach', times: [afternoon(6)], booked: 0.1, then: [pay] },
  { name: 'unpaid', times: [morning(7)], booked: 0, then: [] },
];

function addStory(backend: Backend, story: Story): void {
  const { state } = backend;
  // Rounded to whole milliseconds, because bookings such as 0.3 days ago are fractions.
  const bookedAt = state.dataSet.loadedAt.getTime() - Math.round(story.booked * DAY_MS);
  // Only named stories get a fixed id, by which other samples can find the order; the others pass
  // undefined.
  const id = story.name && sampleOrderId(story.name);
  const order = state.asOf(bookedAt, () => placeSampleOrder(state, story, id));
  // The first action comes 15 minutes after `time` and the second after 30, so a normal order is
  // paid and then accepted within half an hour of booking.
  const runActions = (time: number, acts: Act[]) =>
    acts.forEach((act, index) =>
      state.asOf(time + (index + 1) * 15 * MINUTE_MS, () => {
        // Brings the order up to the moment of the action. Without this, an action after the
        // lesson would meet the status from the last action, days earlier.
        applyDueChanges(backend, order);
        act(backend, order);
      }),
    );
  runActions(bookedAt, story.then);
  // The end is read only after the booking actions have run, because an approved reschedule can
  // move the lesson. The first action here comes 2 hours and 15 minutes after that end.
  runActions(endOf(order) + 2 * HOUR_MS, story.afterwards ?? []);
  // Runs outside `asOf`, so it catches up from the last action to the present. The week added by
  // `slowly` keeps the refunds of orders booked 2 and 3 days ago from being due here.
  applyDueChanges(backend, order);
}

/** Adds a lesson that was booked, paid, held and completed. */
export function addPastLesson(backend: Backend, daysAgo: number, learnerId: string): void {
  // Such an order has no name and so no fixed id, which allows any number of them.
  addStory(backend, pastLesson(daysAgo, { learnerId }));
}

/**
 * Adds the sample learner's orders, in every status. The second learner and the second coach have
 * none.
 */
export function addSampleOrders(backend: Backend): void {
  // The oldest booking goes first, and each story is played to the present before the next begins.
  // The list is copied because `sort` would reorder STORIES itself.
  for (const story of [...STORIES].sort((a, b) => b.booked - a.booked)) addStory(backend, story);
}
