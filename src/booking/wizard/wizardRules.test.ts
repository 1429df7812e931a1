import { DAY_MS } from '@/domain/durations';
import { enCatalog } from '@/i18n/catalogs/en';
import { inEnglish as t } from '@/testing/testTexts';

import { snapPoints } from './confirm/snapPoints';
import { withNeedToggled } from './contact/learnerNeeds';
import { buildMonthDays, dateAfterMonthJump } from './dateTime/monthDays';
import { errorCopy } from './errorCopy';
import { splitPhoneNumber, validateBookingContact } from './model/contact';
import { getBookableRiderCounts } from './model/riders';
import { holdText } from './payment/holdText';
import { isFreeCancelOver, policyDeadlineCopy } from './review/policyTexts';

const { booking, state } = enCatalog;

test.each([
  ['TIME_SLOT_GONE', booking.slotConflict],
  ['slot_conflict', state.errorBody],
  ['network_offline', booking.networkError],
  ['networking', state.errorBody],
  ['UPGRADE_REQUIRED', booking.consentRefreshRequired],
  ['BOOKING_BLOCKED', booking.coachBlocked],
  ['constructor', state.errorBody],
  [undefined, state.errorBody],
])('the error text for %s', (code, text) => expect(errorCopy(code, t)).toBe(text));

test.each([
  [' +886 900 000 002', '+886', '900000002'],
  ['900000002', '+1', '900000002'],
  ['+999 123', '+1', '+999 123'],
])('%s is split into %s and %s', (phone, countryCode, localNumber) => {
  expect(splitPhoneNumber(phone)).toEqual({ countryCode, localNumber });
});

test.each([
  [{ contactPhone: '12-34 56', contactEmail: ' a@b.c ' }, true],
  [{ contactName: '  ' }, false],
  [{ contactPhone: '12345' }, false],
  [{ contactPhone: '1'.repeat(16) }, false],
  [{ contactEmail: 'a@b' }, false],
])('a contact with %j is valid: %s', (change, valid) => {
  const contact = { contactName: 'Mia', contactPhone: '123456', contactEmail: 'a@b.c' };
  expect(validateBookingContact({ ...contact, ...change }).valid).toBe(valid);
});

test.each([
  [undefined, undefined, [1, 2, 3, 4, 5, 6]],
  [4, 2, [1, 4]],
  [19, 50, [1, 19, 20]],
  [8, undefined, [1]],
])('groups from %s to %s can be %j', (min, max, counts) => {
  expect(getBookableRiderCounts(min, max)).toEqual(counts);
});

test.each([
  [5, 103, 0],
  [6, 103, 10],
  [15, 103, 20],
  [93, 103, 90],
  [98, 103, 103],
  [10, 8, 8],
])('%i of %i points snap to %i', (raw, max, points) => expect(snapPoints(raw, max)).toBe(points));

test('each need is a separate line of the notes', () => {
  expect(withNeedToggled('First\n\n Carving ', 'First')).toBe('Carving');
  expect(withNeedToggled('Carving fast', 'Carving')).toBe('Carving\nCarving fast');
});

test('supports leap years, and does not go back beyond the current month at the resort', () => {
  expect(buildMonthDays('2028-02', 'en')).toHaveLength(29);
  const days = { today: '2026-12-31', minDate: '2026-12-31' };
  expect(dateAfterMonthJump('2026-12-31', 1, days)).toBe('2027-01-01');
  expect(dateAfterMonthJump('2027-01-20', -1, days)).toBe('2026-12-31');
  expect(dateAfterMonthJump('2027-01-20', -1, { ...days, minDate: '2027-01-01' })).toBeUndefined();
});

test.each([
  [3, '', 'cancel', '2026/2/2 00:00 resort local time'],
  [0, 'Ask me', 'cancel', 'Ask me'],
  [0, '', 'cancel', booking.cancellationAskCoach],
  [7, '', 'reschedule', 'Until 2026/2/4 00:00 resort local time'],
] as const)(
  '%i free days and the policy "%s": the deadline to %s',
  (freeCancelDays, cancellationPolicy, kind, text) => {
    const starts = ['2026-02-06T01:00:00Z', '2026-02-04T15:00:00Z'];
    const slots = starts.map((start) => ({ id: start, start, end: start, hours: 3 }));
    const policy = { freeCancelDays, cancellationPolicy };
    expect(policyDeadlineCopy(slots, policy, 'Asia/Tokyo', t, kind)).toBe(text);
  },
);

test.each([
  [2, false],
  [7, true],
  [0, false],
])('with %i free days, a lesson in three days is too soon: %s', (freeCancelDays, isOver) => {
  const start = new Date(Date.now() + 3 * DAY_MS).toISOString();
  const slots = [{ id: start, start, end: start, hours: 3 }];
  expect(isFreeCancelOver(slots, { freeCancelDays })).toBe(isOver);
});

test('rounds the remaining minutes up, and returns undefined for an invalid time', () => {
  const at = { timeZone: 'Asia/Tokyo', locale: 'en', now: Date.parse('2026-02-01T00:00:00Z') };
  expect(holdText('2026-02-01T00:30:12Z', at, t)).toMatch(/09:30.*\(Asia\/Tokyo\) · 31 min/);
  expect(holdText('2026-01-31T23:00:00Z', at, t)).toMatch(/ · expired$/);
  expect(holdText('soon', at, t)).toBeUndefined();
});
