import { testOrder } from '@/testing/testOrder';

import { earningsOf, originalTimesOf, rescheduleAmountsOf } from './orderFacts';
import {
  dateKeyInTz,
  formatDateInTz,
  formatMoney,
  formatSlotRange,
  localizedResortName,
  normalizeOrderSlots,
} from './orderFormat';

const at = (hour: string) => `2025-01-10T${hour}:00:00Z`;
const slot = (start: string, end: string) => ({ start: at(start), end: at(end) });

test('uses the time zone of the resort, and returns a text for invalid input', () => {
  expect(formatSlotRange(slot('16', '18'), 'zh-CN', 'Asia/Tokyo')).toBe(
    '2025年1月11日 01:00–\u206003:00',
  );
  expect(dateKeyInTz(at('16'), 'Asia/Tokyo')).toBe('2025-01-11');
  expect(dateKeyInTz(at('16'), 'Nowhere')).toBe('2025-01-10');
  expect(['', 'soon'].map((text) => formatDateInTz(text, 'en'))).toEqual(['—', 'soon']);
  expect([0, null].map((amount) => formatMoney(amount, 'jpy', 'en'))).toEqual(['¥0', '—']);
  expect(localizedResortName({ name_en: null, name_zh_tw: '二世谷' }, 'en')).toBe('二世谷');
});

test.each([
  ['requested_by_customer', ''],
  ['My_knee hurts', 'My_knee hurts'],
  ['学员取消', '学员取消'],
])('shows the reason %s of a refund as "%s"', (reason, shown) => {
  expect(testOrder({ refund: { reason } }).refund?.reason).toBe(shown);
});

test("sorts slots, and falls back to the lesson's start and end", () => {
  const slots = [slot('05', '06'), slot('03', '03'), slot('01', '02')];
  expect(normalizeOrderSlots(slots, null, null)).toEqual([slot('01', '02'), slot('05', '06')]);
  expect(normalizeOrderSlots([slot('03', '03')], at('01'), at('02'))).toEqual([slot('01', '02')]);
  expect(normalizeOrderSlots(null, at('01'), null)).toEqual([]);
});

test.each([
  [20_000, 3_000, 15, 17_000],
  [1_000, 2_000, 200, 0],
  [0, 0, 0, 0],
])(
  'estimates the earnings from %d minus %d',
  (subtotalAmount, commissionAmount, commissionRate, displayAmount) => {
    const order = testOrder({ subtotalAmount, commissionAmount });
    expect(earningsOf(order)).toMatchObject({ commissionRate, displayAmount });
  },
);

test("computes a coach's income after a reschedule with the order's commission rate", () => {
  const order = testOrder({
    viewerRole: 'coach',
    subtotalAmount: 20_000,
    commissionAmount: 3_000,
    reschedule: { newSubtotalAmount: 40_000, newPayableAmount: 39_000 },
  });
  expect(order.reschedule && rescheduleAmountsOf(order, order.reschedule)).toEqual({
    originalAmount: 17_000,
    newAmount: 34_000,
  });
});

test('does not format an original time over several days as the hours of one day', () => {
  const originalTimes = (timezone: string) =>
    originalTimesOf(
      testOrder({
        resort: { timezone },
        reschedule: {
          originalStartAt: at('01'),
          originalEndAt: at('23'),
          originalSlots: [slot('01', '03'), slot('21', '23')],
        },
      }),
    );
  expect(originalTimes('UTC')).toEqual([slot('01', '23')]);
  expect(originalTimes('Asia/Tokyo')).toEqual([slot('01', '03'), slot('21', '23')]);
});
