/*
 * Checks that the text in the dispute and decline sheets is locked once it has been submitted.
 * Both sheets run through the same steps, with the API mocked so that the request stays pending.
 */
import { fireEvent, screen } from '@testing-library/react-native';

import { renderWithProviders } from '@/testing/renderWithProviders';

import { coachRejectOrder, submitDispute } from '../ordersApi';
import { DeclineOrderSheet } from './DeclineOrderSheet';
import { DisputeSheet } from './DisputeSheet';

jest.mock('../ordersApi');
jest.mock('@/navigation/useLeaveGuard');

test.each([
  ['report', DisputeSheet, 'What happened?', 'Send report'],
  ['reason', DeclineOrderSheet, 'Reason (optional)', 'Decline order'],
])('a %s cannot be changed while it is being sent', (_, Sheet, field, button) => {
  // This promise never settles, which keeps the sheet in its sending state for the rest of the
  // test.
  const noResponse = new Promise<never>(() => undefined);
  jest.mocked(submitDispute).mockReturnValue(noResponse);
  jest.mocked(coachRejectOrder).mockReturnValue(noResponse);
  const ignore = () => undefined;
  const lesson = { student: 'Mia', schedule: 'Jan 10', resort: 'Furano' };
  renderWithProviders(
    <Sheet lesson={lesson} onClose={ignore} onSuccess={ignore} orderId="order" visible />,
  );
  fireEvent.changeText(screen.getByLabelText(field), 'The road was closed');
  fireEvent.press(screen.getByRole('button', { name: button }));
  fireEvent.changeText(screen.getByLabelText(field), 'The road was closed until noon');
  // The query throws unless a field holds exactly this text, so it is the assertion that the
  // second change was ignored.
  screen.getByDisplayValue('The road was closed');
});
