import { act, fireEvent, screen } from '@testing-library/react-native';

import { fetchWebApi } from '@/runtime/network/webApiClient';
import { recordChanges } from '@/runtime/recordChanges';
import { renderOnPage } from '@/testing/renderOnPage';
import { testOrdersPage } from '@/testing/testOrder';

import { CoachOrdersFeatureScreen } from './CoachOrdersFeatureScreen';

jest.mock('@/runtime/network/webApiClient', () => ({ fetchWebApi: jest.fn() }));
jest.mock('@/navigation/useLeaveGuard');
jest.mock('@/i18n/CurrencyProvider', () => ({
  useCurrency: () => ({ formatCurrency: (amount: number) => `¥${amount}` }),
}));

beforeEach(() => jest.useFakeTimers());

const REQUEST = {
  id: 'order-1',
  status: 'paid_pending_coach_confirm',
  start_at: '2027-01-10T01:00:00Z',
  end_at: '2027-01-10T04:00:00Z',
  student_user_id: 'mia',
  student_profile: { display_name: 'Mia Carter' },
  resort: { name_en: 'Furano', timezone: 'Asia/Tokyo' },
};

function respondWith(orders: object[]): void {
  const page = testOrdersPage(orders.length);
  const counts = { ...page.counts, completed: 0, action_required: orders.length };
  const data = { ...page, items: orders, counts };
  jest.mocked(fetchWebApi).mockResolvedValue({ ok: true, data: { ok: true, data } });
}

const open = () => renderOnPage(<CoachOrdersFeatureScreen onOpenOrder={() => undefined} />);
const card = () => screen.findByLabelText(/^Mia Carter · /);

test('a new coach’s first request appears on the tab that is open, and can be told from others', async () => {
  respondWith([]);
  open();
  await screen.findByText('No orders here');
  respondWith([REQUEST]);
  act(() => recordChanges.notify('orders'));
  expect((await card()).props.accessibilityHint).toMatch(
    /^Jan 10, 2027.*10:00\sAM.*, Furano, Answer by Jan 9, 10:00\sAM$/,
  );
  screen.getByRole('tab', { name: /^To do/, selected: true });

  fireEvent.press(screen.getByRole('button', { name: 'Decline order' }));
  screen.getByText('Decline this order?');
  expect(screen.getAllByText(/^Jan 10, 2027/)).toHaveLength(2);
});

test.each([
  ['2027-01-08T01:00:00Z', 'Earliest deadline first', 'Answer by Jan 8, 10:00 AM'],
  ['2027-01-08 01:00:00+00', 'Longest-waiting action first', 'Answer by Jan 9, 10:00 AM'],
  [1_799_370_000, 'Longest-waiting action first', 'Answer by Jan 9, 10:00 AM'],
  [undefined, 'Longest-waiting action first', 'Answer by Jan 9, 10:00 AM'],
])('with the deadline %j, the list is shown and says "%s"', async (deadline, order, answerBy) => {
  respondWith([{ ...REQUEST, answer_by: deadline }]);
  open();
  await card();
  screen.getByText(order);
  screen.getByText(answerBy);
});
