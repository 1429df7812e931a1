import type { AvailabilitySlot } from '../../coachAvailability';
import { DEFAULT_BOOKING_POLICY as POLICY } from '../../launchLimits';
import { newTime, type TimeKind } from '../slotRules';
import { fitTimes } from './fitTimes';

const DAY = '2025-03-10';
const rangeOf = (hours: string) => {
  const [start = '', end = ''] = hours.split('-').map((hour) => `${hour.padStart(2, '0')}:00`);
  return { start, end };
};
const timeAt = (kind: TimeKind, hours: string) => newTime(kind, DAY, rangeOf(hours), 'UTC');

/** A slot such as "open 9-12", whose description is also its id. */
function slotOf(id: string): AvailabilitySlot {
  const [state = '', hours = ''] = id.split(' ');
  const { startAt, endAt } = timeAt('create', hours);
  return {
    id,
    start_at: startAt,
    end_at: endAt,
    slot_type: state === 'blocked' ? 'blocked' : 'available',
    linked_order_id: state === 'booked' ? 'order' : null,
    orderSummary: null,
  };
}

test.each<[TimeKind, string[], string[], string[], string[]]>([
  ['block', ['9-16'], ['open 9-12', 'open 13-16'], ['-open 9-12', '-open 13-16', 'block 9-16'], []],
  ['block', ['9-12'], ['open 9-16'], ['-open 9-16', 'create 12-16', 'block 9-12'], []],
  ['block', ['9-14'], ['open 9-16'], ['-open 9-16', 'block 9-14'], []],
  [
    'block',
    ['9-11', '14-16'],
    ['open 8-17'],
    ['-open 8-17', 'create 11-14', 'block 9-11', 'block 14-16'],
    [],
  ],
  [
    'block',
    ['9-16'],
    ['booked 9-12', 'open 13-16'],
    ['-open 13-16', 'block 12-16'],
    ['booked 9-12'],
  ],
  ['block', ['9-16'], ['blocked 9-12'], ['block 12-16'], []],
  ['create', ['9-12', '13-16'], ['open 9-12'], ['create 13-16'], []],
  ['create', ['9-16'], ['open 9-12'], ['create 12-16'], []],
  ['create', ['9-13'], ['open 9-12'], [], ['open 9-12']],
  [
    'create',
    ['9-12', '13-16'],
    ['booked 9-12', 'blocked 14-15'],
    [],
    ['booked 9-12', 'blocked 14-15'],
  ],
])('%s %j among %j sends %j and keeps %j', (kind, hours, slots, sent, kept) => {
  const times = hours.map((range) => timeAt(kind, range));
  const now = Date.parse(`${DAY}T00:00:00Z`);
  const fitted = fitTimes(times, slots.map(slotOf), POLICY, now);
  const hourOf = (instant: string) => new Date(instant).getUTCHours();
  expect(
    fitted.operations.map((operation) =>
      operation.type === 'delete'
        ? `-${operation.id}`
        : `${operation.type} ${hourOf(operation.startAt)}-${hourOf(operation.endAt)}`,
    ),
  ).toEqual(sent);
  expect(fitted.kept.map(({ id }) => id)).toEqual(kept);
});

test('only what is not over yet is blocked, and the rest of a time that has begun is not opened again', () => {
  const now = Date.parse(`${DAY}T10:00:00Z`);
  const today = fitTimes([timeAt('block', '9-12'), timeAt('block', '6-8')], [], POLICY, now);
  expect(today.operations).toEqual([
    { type: 'block', startAt: new Date(now).toISOString(), endAt: timeAt('block', '9-12').endAt },
  ]);
  const { operations } = fitTimes([timeAt('block', '14-17')], [slotOf('open 9-17')], POLICY, now);
  expect(operations.map(({ type }) => type)).toEqual(['delete', 'block']);
});
