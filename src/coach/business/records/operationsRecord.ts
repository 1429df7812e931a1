import {
  countOf,
  type Fields,
  fieldsOf,
  numberOf,
  recordsOf,
  textOf,
  textOrNull,
} from '@/domain/fields';

import { type MoneyUnit, readMoneyUnit } from './walletRecords';

export interface LessonFacts {
  orderId: string;
  startsAt: string;
  resortName: string;
  lessonType: string | null;
  participantCount: number | null;
}

/** For types without a lesson, the lesson fields are empty and the count is 0. */
export interface NextAction extends LessonFacts {
  type: string;
  title: string;
  count: number;
}

export interface TodayLesson extends LessonFacts {
  id: string;
  endsAt: string;
  studentName: string | null;
  /** The status of the order. */
  status: string;
}

export interface WorkspaceTasks {
  orderActionCount: number;
  messageReplyCount: number;
  reviewReplyCount: number;
  unreadMessageCount: number;
  /** True when the counts are lower limits, because the server stopped counting. */
  countsCapped: boolean;
}

interface Income extends MoneyUnit {
  settledThisMonthMinor: number;
  estimatedIncomeMinor: number;
}

export interface CoachOperationsBootstrap {
  coachName: string;
  timezone: string;
  /** The date key of the current day in `timezone`. */
  today: string;
  stage: { gate: string };
  nextAction: NextAction;
  todaySchedule: TodayLesson[];
  tasks: WorkspaceTasks;
  overview: {
    /** Undefined while the figures are unavailable. */
    income: Income | undefined;
    /** Out of 10. */
    averageRating: number | null;
    ratingCount: number;
  };
  availabilityHealth: { status: string; availableHours14d: number };
}

const readLessonFacts = (lesson: Fields): LessonFacts => ({
  orderId: textOf(lesson.orderId),
  startsAt: textOf(lesson.startsAt),
  resortName: textOf(lesson.resortName),
  lessonType: textOrNull(lesson.lessonType),
  participantCount: numberOf(lesson.participantCount) ?? null,
});

const readTodayLesson = (lesson: Fields): TodayLesson => ({
  ...readLessonFacts(lesson),
  id: textOf(lesson.id),
  endsAt: textOf(lesson.endsAt),
  studentName: textOrNull(lesson.studentName),
  status: textOf(lesson.status),
});

const readNextAction = (action: Fields): NextAction => ({
  ...readLessonFacts(action),
  type: textOf(action.type),
  title: textOf(action.title),
  count: Math.round(countOf(action.count)),
});

const readTasks = (tasks: Fields): WorkspaceTasks => ({
  orderActionCount: countOf(tasks.orderActionCount),
  messageReplyCount: countOf(tasks.messageReplyCount),
  reviewReplyCount: countOf(tasks.reviewReplyCount),
  unreadMessageCount: countOf(tasks.unreadMessageCount),
  countsCapped: tasks.countsCapped === true,
});

function readIncome(overview: Fields): Income | undefined {
  const unit = readMoneyUnit(overview);
  const settledThisMonthMinor = numberOf(overview.settledThisMonthMinor);
  const estimatedIncomeMinor = numberOf(overview.estimatedIncomeMinor);
  if (overview.status !== 'ready' || !unit) return undefined;
  if (settledThisMonthMinor === undefined || estimatedIncomeMinor === undefined) return undefined;
  return { ...unit, settledThisMonthMinor, estimatedIncomeMinor };
}

/**
 * Returns undefined for an incomplete response, which would look like a day without lessons or
 * tasks.
 */
export function readCoachOperations(record: Fields): CoachOperationsBootstrap | undefined {
  const { nextAction, todaySchedule, tasks } = record;
  if (!nextAction || !tasks || !record.overview || !Array.isArray(todaySchedule)) return undefined;
  const overview = fieldsOf(record.overview);
  const health = fieldsOf(record.availabilityHealth);
  return {
    coachName: textOf(record.coachName),
    timezone: textOf(record.timezone),
    today: textOf(record.today),
    stage: { gate: textOf(fieldsOf(record.stage).gate) },
    nextAction: readNextAction(fieldsOf(nextAction)),
    todaySchedule: recordsOf(todaySchedule).map(readTodayLesson),
    tasks: readTasks(fieldsOf(tasks)),
    overview: {
      income: readIncome(overview),
      averageRating: numberOf(overview.averageRating) ?? null,
      ratingCount: countOf(overview.ratingCount),
    },
    availabilityHealth: {
      status: textOf(health.status) || 'unknown',
      availableHours14d: countOf(health.availableHours14d),
    },
  };
}
