import { createNavigationContainerRef, NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, waitFor } from '@testing-library/react-native';

import { resetCompletedBookingSearchHistory } from '@/navigation/rootNavigation';
import { recordChanges } from '@/runtime/recordChanges';
import { renderWithProviders } from '@/testing/renderWithProviders';

import { openOrder, openPaymentReturn } from '../../bookingMoves';
import { readBookingResult } from '../../bookingRecords';
import type { BookingResult } from '../../bookingTypes';
import { fetchOrderStage } from '../../paymentApi';
import type { OrderStage } from '../../paymentTypes';
import { BookingWizard } from '../model/BookingWizard';
import { searchedChoices } from '../model/wizardState';
import { PaymentPendingView } from './PaymentPendingView';

jest.mock('@/navigation/rootNavigation');
jest.mock('../../bookingMoves');
jest.mock('../../paymentApi');

type Pages = { Payment: undefined; Other: undefined };
const Stack = createNativeStackNavigator<Pages>();
const navigation = createNavigationContainerRef<Pages>();
const result = readBookingResult({ orderId: 'order' }) as BookingResult;
const wizard = new BookingWizard('coach', 'mia', searchedChoices({}));
const Payment = () => <PaymentPendingView result={result} wizard={wizard} />;

const answer = (stage: OrderStage) =>
  jest.mocked(fetchOrderStage).mockResolvedValue({ ok: true, data: stage });

async function open() {
  answer('unpaid');
  renderWithProviders(
    <NavigationContainer ref={navigation}>
      <Stack.Navigator>
        <Stack.Screen component={Payment} name="Payment" />
        <Stack.Screen name="Other">{() => null}</Stack.Screen>
      </Stack.Navigator>
    </NavigationContainer>,
  );
  await act(async () => undefined);
}

beforeEach(() => jest.clearAllMocks());

describe.each([
  ['paid', openPaymentReturn],
  ['later', openOrder],
] as const)('an order that becomes "%s"', (stage, openIt) => {
  test('opens while the learner is watching, and the tab does not lead to it again', async () => {
    await open();
    answer(stage);
    await act(async () => recordChanges.notify('orders'));
    await waitFor(() => expect(openIt).toHaveBeenCalledTimes(1));
    expect(resetCompletedBookingSearchHistory).toHaveBeenCalledTimes(1);
  });

  test('does not open when the learner only comes back to the tab', async () => {
    await open();
    await act(async () => navigation.navigate('Other'));
    answer(stage);
    await act(async () => navigation.goBack());
    await waitFor(() => expect(resetCompletedBookingSearchHistory).toHaveBeenCalledTimes(1));
    expect(openIt).not.toHaveBeenCalled();
  });
});
