/*
 * Plays through one awkward deletion on the real screen: the first request is left open, the coach
 * moves on to other months, and only then does the request fail. The API is mocked and the clock
 * is fake, so each step has to be followed by settling timers and promises. In the end there must
 * be a second request and a message that the slot was deleted.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';

import { renderOnPage } from '@/testing/renderOnPage';

import { fetchAvailability, saveAvailabilityBatch } from '../../coachAvailabilityApi';
import { CoachScheduleScreen } from './CoachScheduleScreen';

jest.mock('../../coachAvailabilityApi');
jest.mock('../../launchBootstrapApi', () => ({
  fetchLaunchBootstrap: async () => ({ ok: false }),
}));
jest.mock('@/session/AuthProvider', () => ({ useAuth: () => ({ user: { id: 'coach' } }) }));

const SLOT = {
  id: 'slot',
  start_at: '2025-03-11T00:00:00Z',
  end_at: '2025-03-11T03:00:00Z',
  slot_type: 'available',
  linked_order_id: null,
  orderSummary: null,
};

test('a time is only reported as deleted if it is, even when the coach looks at other months by then', async () => {
  // In Tokyo it is 05:00 on 10 March, and the slot runs from 09:00 to 12:00 on the next day.
  jest.useFakeTimers({ now: Date.parse('2025-03-09T20:00:00Z') });
  // Returns the slot only for ranges that contain its start, so the later months are empty.
  // Comparing the strings works because they are UTC times in ISO format.
  jest.mocked(fetchAvailability).mockImplementation(async (from, to) => ({
    ok: true,
    data: {
      slots: from < SLOT.start_at && SLOT.start_at < to ? [SLOT] : [],
      version: 1,
      timezone: 'Asia/Tokyo',
      summary: { availableHours30d: 3 },
    },
  }));
  // Keeps the first request open until the test lets it fail.
  let lose = () => {};
  const request = new Promise<{ ok: false; error: string; status: number }>((resolve) => {
    lose = () => resolve({ ok: false, error: 'network_timeout', status: 0 });
  });
  // The first call gets the open request and later calls succeed at once.
  jest
    .mocked(saveAvailabilityBatch)
    .mockReturnValueOnce(request)
    .mockResolvedValue({ ok: true, data: { changed: 1 } });
  const settle = () => act(() => jest.advanceTimersByTimeAsync(1000));
  // Presses the last match, as the same name can occur more than once on the page.
  const press = async (name: string | RegExp, role = 'button') => {
    screen
      .getAllByRole(role, { name })
      .slice(-1)
      .forEach((button) => fireEvent.press(button));
    await settle();
  };

  renderOnPage(<CoachScheduleScreen openAvailability={jest.fn()} openOrder={jest.fn()} />);
  await settle();
  await press(/Available/);
  await press('Delete');
  await press('Delete');
  await press('Cancel');
  await press('Month', 'tab');
  // Three months on, the slot is outside the loaded range before its request fails.
  for (let month = 0; month < 3; month += 1) await press('Next period');
  lose();
  await settle();
  expect(saveAvailabilityBatch).toHaveBeenCalledTimes(2);
  expect(screen.getByText('Time slot deleted')).toBeOnTheScreen();
});
