import { act, fireEvent, screen } from '@testing-library/react-native';

import { DAY_MS } from '@/domain/durations';
import { mobileNetworkRuntime } from '@/runtime/network/mobileNetworkRuntime';
import { useAuth } from '@/session/AuthProvider';
import { renderOnPage } from '@/testing/renderOnPage';
import { userAuth } from '@/testing/testAuth';

import { fetchBookingAvailability, fetchBookingInit } from '../bookingApi';
import { readBookingInit } from '../bookingRecords';
import type { BookingInit } from '../bookingTypes';
import { BookingWizardFeatureScreen } from './BookingWizardFeatureScreen';

jest.mock('../bookingApi');
jest.mock('@/session/AuthProvider');

async function open(sportType: string, resort: object) {
  jest.mocked(useAuth).mockReturnValue(userAuth());
  const coachResorts = [{ id: 'resort', timezone: 'Asia/Tokyo', ...resort }];
  const init = readBookingInit({ coach: { coachId: 'coach', sportType }, coachResorts });
  jest.mocked(fetchBookingInit).mockResolvedValue({ ok: true, data: init as BookingInit });
  jest.mocked(fetchBookingAvailability).mockResolvedValue({ ok: true, data: { slots: [] } });
  const route = { key: 'wizard', name: 'BookingWizard', params: { coachId: 'coach' } } as const;
  renderOnPage(<BookingWizardFeatureScreen route={route} />);
  await screen.findByText('Next');
}

test('the reason why the lesson cannot be booked like this stands beside the button', async () => {
  await open('both', { privatePrice: 9000 });
  screen.getByText('Choose a board type.');
  fireEvent.press(screen.getByRole('radio', { name: 'Ski' }));
  screen.getByText('Choose a time first');
  fireEvent.press(screen.getByRole('button', { name: 'Adult riders +' }));
  screen.getByText(/outside the coach’s group size/);
  expect(screen.getByRole('button', { name: 'Next' })).toBeDisabled();
});

test('a wizard that was left open overnight shows the new day', async () => {
  const evening = Date.parse('2030-02-04T12:00:00Z');
  const clock = jest.spyOn(Date, 'now').mockReturnValue(evening);
  await open('single_board', {});
  fireEvent.press(screen.getByText('Next'));
  await screen.findByLabelText(/^Today 4 Feb/);

  clock.mockReturnValue(evening + DAY_MS);
  await act(async () => {
    mobileNetworkRuntime.setForeground(false);
    mobileNetworkRuntime.setForeground(true);
  });
  expect(screen.getByLabelText(/^Today/)).toHaveAccessibleName(/^Today 5 Feb/);
  expect(screen.getByLabelText(/^Today/)).toBeSelected();
});
