import { screen } from '@testing-library/react-native';

import { DAY_MS } from '@/domain/durations';
import { renderWithProviders } from '@/testing/renderWithProviders';
import { testOrder } from '@/testing/testOrder';

import { PolicyCard } from './LessonCards';
import { PriceCard } from './PriceCard';

jest.mock('@/i18n/CurrencyProvider', () => ({
  useCurrency: () => ({ formatCurrency: (amount: number) => `¥${amount}` }),
}));

const inDays = (days: number) => new Date(Date.now() + days * DAY_MS).toISOString();

test.each([
  ['pending_payment', 'Checkout is expected to charge ¥45,000 in JPY.'],
  ['coach_confirmed', 'Charged in JPY: ¥45,000'],
])('an order that is %s says whether money was charged', (orderStatus, text) => {
  renderWithProviders(<PriceCard order={testOrder({ orderStatus, payableAmount: 45_000 })} />);
  screen.getByText(text);
});

test.each([
  [{ orderStatus: 'coach_confirmed', startAt: inDays(5) }, /^Free cancellation up to 2/],
  [{ orderStatus: 'class_in_progress', startAt: inDays(-1) }, /^Free cancellation is no longer/],
  [{ orderStatus: 'disputed', startAt: inDays(-1) }, /^Free cancellation is no longer/],
  [{ orderStatus: 'completed', startAt: inDays(-9) }, /^Free cancellation is no longer/],
  [{ orderStatus: 'refunded', startAt: inDays(-9) }, /^Free cancellation up to 2/],
  [
    {
      orderStatus: 'coach_confirmed',
      startAt: '2090-02-06T00:00:00Z',
      rescheduleUsed: true,
      resort: { timezone: 'Asia/Tokyo' },
    },
    /^Free cancellation until Feb 4, 09:00\sAM \(resort local time\)/,
  ],
])('the terms of %j are those that apply now', (order, text) => {
  renderWithProviders(<PolicyCard order={testOrder(order)} />);
  screen.getByText(text);
});
