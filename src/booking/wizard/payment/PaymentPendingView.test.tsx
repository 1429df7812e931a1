import { waitFor } from '@testing-library/react-native';

import { resetCompletedBookingSearchHistory } from '@/navigation/rootNavigation';
import { renderOnPage } from '@/testing/renderOnPage';

import { openOrder, openPaymentReturn } from '../../bookingMoves';
import { readBookingResult } from '../../bookingRecords';
import type { BookingResult } from '../../bookingTypes';
import { fetchOrderStage } from '../../paymentApi';
import { BookingWizard } from '../model/BookingWizard';
import { searchedChoices } from '../model/wizardState';
import { PaymentPendingView } from './PaymentPendingView';

jest.mock('@/navigation/rootNavigation');
jest.mock('../../bookingMoves');
jest.mock('../../paymentApi');

beforeEach(() => jest.clearAllMocks());

test.each([
  ['paid', openPaymentReturn],
  ['later', openOrder],
] as const)('the search tab does not keep leading to a %s order', async (stage, open) => {
  jest.mocked(fetchOrderStage).mockResolvedValue({ ok: true, data: stage });
  const result = readBookingResult({ orderId: 'order' }) as BookingResult;
  const wizard = new BookingWizard('coach', 'mia', searchedChoices(undefined));
  renderOnPage(<PaymentPendingView result={result} wizard={wizard} />);
  await waitFor(() => expect(open).toHaveBeenCalledTimes(1));
  expect(resetCompletedBookingSearchHistory).toHaveBeenCalledTimes(1);
});
