import { addDaysToDateKey } from '@/domain/dateKeys';

import { DEFAULT_BOOKING_POLICY as POLICY } from '../../launchLimits';
import {
  defaultDateOf,
  type Draft,
  draftProblem,
  EMPTY_DRAFT,
  rangesOn,
  suggestNextTimeRange,
  timesOf,
  timesProblem,
  windowEndOf,
  withDefaultDate,
  withMode,
  withoutDate,
  withOverride,
  withPressedDate,
  withSpan,
} from './draft';

const TODAY = '2025-03-01';
const END = windowEndOf(TODAY);
const range = (start: string, end: string) => ({ start, end });
const draftOf = (more: Partial<Draft>): Draft => ({ ...EMPTY_DRAFT, dates: [TODAY], ...more });

test.each([
  [0, 1],
  [24, 2],
  [25, 3],
  [400, 13],
])('a minimum notice of %i hours puts the default date %i days ahead', (minAdvanceHours, days) => {
  expect(defaultDateOf(TODAY, { ...POLICY, minAdvanceHours })).toBe(addDaysToDateKey(TODAY, days));
});

test('removes dates that have passed from an old draft', () => {
  const [past, later, offered] = ['2025-02-27', '2025-03-10', '2025-03-03'];
  const kept = (dates: string[]) =>
    withDefaultDate(draftOf({ anchor: past, dates }), offered, TODAY);
  expect(kept([past, TODAY, later])).toMatchObject({ anchor: offered, dates: [TODAY, later] });
  expect(kept([past]).dates).toEqual([offered]);
});

test('only dates that the coach has chosen are closed, and they stay in another mode', () => {
  const [offered, wanted] = ['2025-03-03', '2025-03-10'];
  const opening = withDefaultDate(EMPTY_DRAFT, offered, TODAY);
  const closing = withMode(opening, 'block', TODAY);
  expect([opening.dates, closing.dates]).toEqual([[offered], [TODAY]]);
  expect(withPressedDate(closing, wanted).dates).toEqual([wanted]);

  const both = withPressedDate(opening, wanted);
  expect(both.dates).toEqual([offered, wanted]);
  expect(withPressedDate(opening, '2025-04-02').dates).toEqual(['2025-04-02']);
  const closed = withMode(both, 'block', TODAY);
  expect(closed).toMatchObject({ mode: 'block', anchor: wanted, dates: [wanted] });
  expect(withPressedDate(closed, TODAY).dates).toEqual([TODAY, wanted]);
  expect(withMode(closed, 'create', offered).dates).toEqual([wanted]);
});

test('rejects a 32nd date but still makes it the anchor, and rejects a span that ends after the window', () => {
  const dates = Array.from({ length: 31 }, (_, day) => addDaysToDateKey(TODAY, day));
  const anchor = addDaysToDateKey(TODAY, 62);
  const pressed = withPressedDate(draftOf({ dates }), anchor);
  expect(pressed).toMatchObject({ anchor, dates });
  expect(withSpan(pressed, 30, END)?.dates.at(-1)).toBe(END);
  expect(withSpan({ ...pressed, anchor: addDaysToDateKey(anchor, 1) }, 30, END)).toBeUndefined();
});

test('a date that is selected again gets its own times back, unless it was removed', () => {
  const own = [range('14:00', '17:00')];
  const draft = withOverride(draftOf({}), TODAY, own);
  expect(rangesOn(withPressedDate(withPressedDate(draft, TODAY), TODAY), TODAY)).toBe(own);
  expect(rangesOn(withPressedDate(withoutDate(draft, TODAY), TODAY), TODAY)).toBe(draft.ranges);
});

test('a span starts at a date that is still selected', () => {
  const [first, wanted] = ['2025-03-03', '2025-03-10'];
  const both = withPressedDate(draftOf({ anchor: first, dates: [first] }), wanted);
  const draft = withPressedDate(both, first);
  expect(withSpan(draft, 7, END)?.dates[0]).toBe(wanted);
});

test('allows ranges that touch but not ranges that overlap, such as the fourth suggestion', () => {
  const ranges = [range('09:00', '12:00')];
  while (ranges.length < 4) ranges.push(suggestNextTimeRange(ranges));
  expect(ranges.map(({ start }) => start)).toEqual(['09:00', '13:00', '17:00', '09:00']);
  expect(draftProblem(draftOf({ ranges }), END)).toBe('timeRangesOverlap');
  const touching = [range('12:00', '15:00'), range('09:00', '12:00')];
  expect(draftProblem(draftOf({ ranges: touching }), END)).toBeUndefined();
});

test('orders times by date and then by their position in the list, and needs no notice for blocked times', () => {
  const ranges = [range('13:00', '16:00'), range('09:00', '12:00')];
  const draft = draftOf({ dates: ['2025-03-29', '2025-03-30'], ranges });
  const times = timesOf(draft, 'Europe/Paris');
  expect(times.map(({ startAt }) => startAt.slice(8, 13))).toEqual([
    '29T12',
    '29T08',
    '30T11',
    '30T07',
  ]);

  const now = Date.parse('2025-03-29T00:00:00Z');
  expect(timesProblem(times, POLICY, now)).toEqual({ text: 'availabilityTooSoon', hours: 24 });
  const short = { ...draft, ranges: [range('09:00', '09:15')] };
  expect(timesProblem(timesOf(short, 'UTC'), POLICY, now)?.text).toBe('availabilityTimeInvalid');
  expect(timesProblem(timesOf({ ...short, mode: 'block' }, 'UTC'), POLICY, now)).toBeUndefined();
});
