import { fireEvent, screen } from '@testing-library/react-native';

import { DAY_MS, HOUR_MS } from '@/domain/durations';
import { renderWithProviders } from '@/testing/renderWithProviders';
import { testOrder } from '@/testing/testOrder';

import { fetchRescheduleAvailability, previewReschedule } from '../../ordersApi';
import { RescheduleWizard } from './RescheduleWizard';

jest.mock('../../ordersApi');
jest.mock('@/i18n/CurrencyProvider', () => ({
  useCurrency: () => ({ formatCurrency: (amount: number) => `¥${amount}` }),
}));

const START = Date.parse('2027-01-20T00:00:00Z');
const slotAt = (start: number) => ({
  id: `${start}`,
  start: new Date(start).toISOString(),
  end: new Date(start + 3 * HOUR_MS).toISOString(),
  hours: 3,
});

beforeEach(() => jest.useFakeTimers({ now: START - 8 * DAY_MS, doNotFake: ['nextTick'] }));
afterEach(() => jest.useRealTimers());

// A server may offer only the coach's free times, and not those of the order.
test.each([
  [-5, 'Free cancellation until Jan 13, 09:00 AM (resort local time).'],
  [-7, 'With the new time, free cancellation is no longer possible.'],
])('a booking is moved by %d days to two free times', async (days, terms) => {
  const slots = [0, 4].map((hours) => slotAt(START + days * DAY_MS + hours * HOUR_MS));
  jest.mocked(fetchRescheduleAvailability).mockResolvedValue({
    ok: true,
    data: { slots, resortTimezone: 'Asia/Tokyo', originalHours: 6 },
  });
  jest.mocked(previewReschedule).mockResolvedValue({
    ok: true,
    data: { newPayableAmount: 45_000, currency: 'JPY' },
  });
  const order = testOrder({
    startAt: slotAt(START).start,
    slots: [slotAt(START), slotAt(START + DAY_MS)],
    payableAmount: 45_000,
    resort: { timezone: 'Asia/Tokyo' },
  });
  const ignore = () => undefined;
  renderWithProviders(
    <RescheduleWizard onClose={ignore} onSuccess={ignore} order={order} visible />,
  );
  const [first, last] = await screen.findAllByRole('checkbox');
  fireEvent.press(last);
  fireEvent.press(first);
  const times = screen.getAllByText(/ · 3h$/).map(({ props }) => props.children);
  expect(times.slice(2)).toEqual(times.slice(0, 2));
  expect(screen.queryByText(/^Every ticked time is kept/)).toBeNull();
  fireEvent.press(screen.getByRole('button', { name: 'Next' }));
  await screen.findByText(terms);
});
