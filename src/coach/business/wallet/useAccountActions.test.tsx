/*
 * Renders an account row with the real account actions and checks that a second deletion can't be
 * started while the first has no answer.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';

import { renderWithProviders } from '@/testing/renderWithProviders';

import { deletePayoutAccount } from '../coachOperationsApi';
import { PayoutAccountRow } from '../payoutAccounts/PayoutAccountRow';
import { readPayoutAccount } from '../records/payoutAccountRecords';
import { useAccountActions } from './useAccountActions';
import { Wallet } from './Wallet';

// Replaces the API module with automatic mocks, so no request leaves the test.
jest.mock('../coachOperationsApi');

const ACCOUNT = readPayoutAccount({ id: 'a', bankName: 'Yotei Bank' });

function Row() {
  const actions = useAccountActions(new Wallet());
  return <PayoutAccountRow {...actions} account={ACCOUNT} onEdit={jest.fn()} />;
}

test('an account cannot be deleted again while its deletion is on the way', async () => {
  // This promise never settles, which keeps the deletion under way for the rest of the test.
  jest.mocked(deletePayoutAccount).mockReturnValue(new Promise(() => undefined));
  renderWithProviders(<Row />);
  // The async act lets the work started by a press, such as opening the dialog, finish before the
  // next step looks for buttons.
  const press = (name: string) =>
    act(async () => fireEvent.press(screen.getByRole('button', { name })));
  await press('Delete payout account');
  await press('Delete');
  expect(deletePayoutAccount).toHaveBeenCalledWith('a');
  await press('Delete payout account');
  expect(screen.queryByRole('button', { name: 'Delete' })).toBeNull();
});
