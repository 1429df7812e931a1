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

test('a wizard that was left open overnight shows the new day', async () => {
  const evening = Date.parse('2030-02-04T12:00:00Z');
  const clock = jest.spyOn(Date, 'now').mockReturnValue(evening);
  jest.mocked(useAuth).mockReturnValue(userAuth());
  const coachResorts = [{ id: 'resort', timezone: 'Asia/Tokyo' }];
  const coach = { coachId: 'coach', sportType: 'single_board' };
  const init = readBookingInit({ coach, coachResorts }) as BookingInit;
  jest.mocked(fetchBookingInit).mockResolvedValue({ ok: true, data: init });
  jest.mocked(fetchBookingAvailability).mockResolvedValue({ ok: true, data: { slots: [] } });
  const route = { key: 'wizard', name: 'BookingWizard', params: { coachId: 'coach' } } as const;
  renderOnPage(<BookingWizardFeatureScreen route={route} />);
  fireEvent.press(await screen.findByText('Next'));
  await screen.findByLabelText(/^Today 4 Feb/);

  clock.mockReturnValue(evening + DAY_MS);
  await act(async () => {
    mobileNetworkRuntime.setForeground(false);
    mobileNetworkRuntime.setForeground(true);
  });
  expect(screen.getByLabelText(/^Today/)).toHaveAccessibleName(/^Today 5 Feb/);
  expect(screen.getByLabelText(/^Today/)).toBeSelected();
});
