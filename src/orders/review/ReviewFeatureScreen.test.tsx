/*
 * Renders the whole review screen against mocked session and order calls, and checks that typing
 * during a save does not change the form.
 */
import { fireEvent, screen } from '@testing-library/react-native';

import { useAuth } from '@/session/AuthProvider';
import { renderOnPage } from '@/testing/renderOnPage';
import { userAuth } from '@/testing/testAuth';
import { testOrder } from '@/testing/testOrder';

import { fetchOrderDetail, fetchReviewBootstrap, submitReview } from '../ordersApi';
import { ReviewFeatureScreen } from './ReviewFeatureScreen';

// Jest lifts these calls above the imports, so the screen gets the mocked modules too.
jest.mock('@/session/AuthProvider');
jest.mock('../ordersApi');

test('a review cannot be changed while it is being sent', async () => {
  jest.mocked(useAuth).mockReturnValue(userAuth());
  jest.mocked(fetchOrderDetail).mockResolvedValue({ ok: true, data: testOrder() });
  const noReview = { review: null, pointsReward: 10 };
  jest.mocked(fetchReviewBootstrap).mockResolvedValue({ ok: true, data: noReview });
  // This promise never settles, which keeps the form busy for the rest of the test.
  jest.mocked(submitReview).mockReturnValue(new Promise(() => undefined));
  renderOnPage(<ReviewFeatureScreen onDone={() => undefined} orderId="order" />);
  fireEvent.press(await screen.findByLabelText('5/5'));
  const content = screen.getByLabelText('Your review');
  fireEvent.changeText(content, 'A good lesson');
  fireEvent.press(screen.getByText('Submit review'));
  // `fireEvent` skips the handler of a text input that is not editable, so the old text should
  // remain.
  fireEvent.changeText(content, 'A good lesson, but too short');
  // Throws if no input has this value, so it serves as the assertion.
  screen.getByDisplayValue('A good lesson');
});
