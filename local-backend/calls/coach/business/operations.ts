import { addDaysToDateKey } from '../../../../src/domain/dateKeys';
import { dateKeyInTimezone } from '../../../../src/domain/zonedTime';
import type { AddRoutes } from '../../../backendContext';
import type { State } from '../../../core/State';
import { iso } from '../../../core/time';
import { calendarOf } from '../../../data/calendars';
import { type Coach, zoneOf } from '../../../data/coaches/coach';
import { endOf, type Order, UNDER_WAY } from '../../../data/orders';
import { resortName } from '../../../data/resorts';
import { reviewsOf } from '../../../data/reviews/reviews';
import { gateOf } from '../../../rules/coaches/gate';
import { needsReplyCount, unreadMessageCount } from '../../../rules/conversations';
import { learnerOfOrder, nextActor } from '../../../rules/orders/parties';
import { freeSlots, hoursOf } from '../../../rules/slots';
import { respond } from '../../responses';
import { COACH_API, requireCoachAccount } from '../coachAccount';
import { expectedIncome, ordersOfCoach, settledThisMonth } from './income';
import { averageScoreOf, unansweredCountOf } from './reviewInsights';

const MAX_COUNTED = 99;
const DAYS_AHEAD = 14;
const FEW_HOURS = 12;

const isBooked = ({ status }: Order) => status === 'completed' || UNDER_WAY.includes(status);

/** The coach's lessons on a day, sorted by time. */
function lessonsOn(state: State, coach: Coach, date: string, locale: unknown) {
  const lessonsOf = (order: Order) =>
    order.slots
      .filter(({ start }) => dateKeyInTimezone(start, zoneOf(coach)) === date)
      .map(({ id, start, end }) => ({
        id,
        orderId: order.id,
        startsAt: iso(start),
        endsAt: iso(end),
        studentName: learnerOfOrder(state, order).name,
        resortName: resortName(order.resort, locale),
        lessonType: order.lessonType,
        participantCount: order.adults + order.children,
        status: order.status,
      }));
  return ordersOfCoach(state, coach.id)
    .filter(isBooked)
    .flatMap(lessonsOf)
    .sort((a, b) => a.startsAt.localeCompare(b.startsAt));
}

function availabilityHealthOf(state: State, coach: Coach, today: string) {
  const last = addDaysToDateKey(today, DAYS_AHEAD - 1);
  const availableHours14d = hoursOf(freeSlots(state, coach, today, last));
  if (availableHours14d > 0) {
    return { status: availableHours14d < FEW_HOURS ? 'low' : 'healthy', availableHours14d };
  }
  const hasBookings = calendarOf(state, coach).slots.some(
    ({ orderId, start }) =>
      orderId && start > state.now() && dateKeyInTimezone(start, zoneOf(coach)) <= last,
  );
  return { status: hasBookings ? 'sold_out' : 'not_open', availableHours14d };
}

function tasksOf(state: State, coachId: string) {
  const waiting = ordersOfCoach(state, coachId).filter((order) => nextActor(order) === 'coach');
  const messages = {
    threads: needsReplyCount(state, coachId),
    unread: unreadMessageCount(state, coachId),
  };
  const capped = (count: number) => Math.min(count, MAX_COUNTED);
  const unanswered = unansweredCountOf(reviewsOf(state, coachId));
  return {
    orderActionCount: capped(waiting.length),
    messageReplyCount: capped(messages.threads),
    reviewReplyCount: capped(unanswered),
    unreadMessageCount: capped(messages.unread),
    countsCapped: Math.max(waiting.length, unanswered, ...Object.values(messages)) > MAX_COUNTED,
  };
}

interface Day {
  todaySchedule: ReturnType<typeof lessonsOn>;
  tasks: ReturnType<typeof tasksOf>;
  availabilityHealth: ReturnType<typeof availabilityHealthOf>;
}

/** Orders come first, because they expire. */
function nextActionOf({ todaySchedule, tasks, availabilityHealth }: Day, now: number) {
  const lesson = todaySchedule.find(({ endsAt }) => Date.parse(endsAt) > now);
  if (tasks.orderActionCount > 0) return { type: 'orders', count: tasks.orderActionCount };
  if (lesson) return { type: 'lesson', ...lesson, title: lesson.studentName };
  if (tasks.messageReplyCount > 0) return { type: 'messages', count: tasks.messageReplyCount };
  if (tasks.reviewReplyCount > 0) return { type: 'reviews', count: tasks.reviewReplyCount };
  return { type: availabilityHealth.status === 'healthy' ? 'overview' : 'availability' };
}

/** The content of a coach's dashboard. */
export const operations: AddRoutes = ({ web, state }) => {
  web.get(`${COACH_API}/operations/bootstrap`, (call) => {
    const coach = requireCoachAccount(state, call);
    const [now, timezone] = [state.now(), zoneOf(coach)];
    const today = dateKeyInTimezone(now, timezone);
    const reviews = reviewsOf(state, coach.id);
    const day: Day = {
      todaySchedule: lessonsOn(state, coach, today, call.req.query('locale')),
      tasks: tasksOf(state, coach.id),
      availabilityHealth: availabilityHealthOf(state, coach, today),
    };
    return respond({
      coachName: coach.name,
      timezone,
      today,
      stage: { gate: gateOf(state, coach) },
      nextAction: nextActionOf(day, now),
      ...day,
      overview: {
        status: 'ready',
        ...expectedIncome(state, coach.id),
        settledThisMonthMinor: settledThisMonth(state, coach.id, timezone),
        scheduledLessonCount: ordersOfCoach(state, coach.id).filter(
          (order) => isBooked(order) && endOf(order) > now,
        ).length,
        averageRating: averageScoreOf(reviews),
        ratingCount: reviews.length,
      },
    });
  });
};
