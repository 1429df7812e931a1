import { testOrder } from '@/testing/testOrder';
import { inEnglish } from '@/testing/testTexts';

import { countdownText } from './countdownText';
import { heroNotes } from './heroNotes';

const AT = '2027-01-10T00:00:00Z';
const wording = { t: inEnglish, locale: 'en', formatCurrency: (amount: number) => `¥${amount}` };
const until = (moment: string) => expect.objectContaining({ target: Date.parse(moment) });
const containing = (words: string) => expect.stringContaining(words);

test.each<[Record<string, unknown>, unknown[]]>([
  [{}, []],
  [{ orderStatus: 'pending_payment', createdAt: AT }, [until('2027-01-10T00:45:00Z')]],
  [{ orderStatus: 'pending_payment', createdAt: 'never' }, []],
  [
    { orderStatus: 'pending_payment', createdAt: AT, paymentConfirming: true },
    [containing('don’t pay again')],
  ],
  [{ orderStatus: 'pending_topup', rescheduleTopup: { expiresAt: AT, paidAt: AT } }, []],
  [
    { orderStatus: 'pending_topup', rescheduleTopup: { expiresAt: AT }, paymentConfirming: true },
    [containing('don’t pay again')],
  ],
  [
    {
      orderStatus: 'paid_pending_coach_confirm',
      viewerRole: 'coach',
      startAt: AT,
      resort: { timezone: 'Asia/Tokyo' },
    },
    [until('2027-01-09T00:00:00Z'), containing('Accept or decline by Jan 9, 09:00')],
  ],
  [
    {
      orderStatus: 'reschedule_pending',
      startAt: '2027-01-11T06:00:00Z',
      reschedule: {
        requestedAt: AT,
        originalStartAt: '2027-01-11T06:00:00Z',
        originalEndAt: '2027-01-11T09:00:00Z',
      },
      resort: { timezone: 'Asia/Tokyo' },
    },
    [
      until('2027-01-10T18:00:00Z'),
      expect.stringMatching(/must answer by Jan 11, 03:00.*original time:\nJan 11, 2027, 03:00/s),
    ],
  ],
  [
    {
      orderStatus: 'disputed',
      viewerRole: 'coach',
      activeDisputeStatus: 'submitted',
      activeDispute: { submittedAt: AT },
      resort: { timezone: 'Asia/Tokyo' },
    },
    [containing('by Jan 12, 09:00 AM (resort local time)')],
  ],
  [
    {
      orderStatus: 'coach_confirmed',
      rescheduleTopup: { requiredAmount: 30, paymentMode: 'platform_covered_below_minimum' },
    },
    [containing('covered the ¥30 difference')],
  ],
  [
    {
      orderStatus: 'coach_confirmed',
      viewerRole: 'coach',
      startAt: AT,
      endAt: '2027-01-10T03:00:00Z',
      reschedule: { rejectedAt: AT },
      resort: { timezone: 'Asia/Tokyo' },
    },
    [expect.stringMatching(/keeps its original time:\nJan 10, 2027, 09:00/)],
  ],
  [{ orderStatus: 'class_in_progress', viewerRole: 'coach', reschedule: { rejectedAt: AT } }, []],
  [{ orderStatus: 'cancelled' }, ['You were not charged.']],
  [{ orderStatus: 'cancelled', refund: { status: 'processing' } }, []],
  [{ orderStatus: 'cancelled', viewerRole: 'coach' }, []],
  [
    {
      orderStatus: 'pending_completion_confirmation',
      viewerRole: 'coach',
      endAt: AT,
      resort: { timezone: 'Asia/Tokyo' },
    },
    [until('2027-01-13T00:00:00Z'), expect.stringMatching(/at Jan 13, 09:00.*time\)\.$/)],
  ],
])('shows the notes for %j', (order, notes) => {
  expect(heroNotes(testOrder(order), wording)).toEqual(notes);
});

test.each([
  [299_999, undefined, '04:59'],
  [3_600_000, 'd', '01:00:00'],
  [93_784_000, 'd', '1d 02:03:04'],
  [93_784_000, undefined, '26:03:04'],
])('formats %d ms with the day unit %s as %s', (ms, dayUnit, text) => {
  expect(countdownText(ms, dayUnit)).toBe(text);
});
