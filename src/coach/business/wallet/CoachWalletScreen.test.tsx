import { act, fireEvent, screen } from '@testing-library/react-native';

import { recordChanges } from '@/runtime/recordChanges';
import { renderOnPage } from '@/testing/renderOnPage';

import {
  fetchCoachWallet,
  fetchPayoutAccounts,
  fetchWalletLedger,
  fetchWithdrawals,
} from '../coachOperationsApi';
import { readLedgerItem, readWithdrawal } from '../records/walletRecords';
import { CoachWalletScreen } from './CoachWalletScreen';
import { StandardLedgerRow } from './StandardLedgerRow';

jest.mock('../coachOperationsApi');
jest.mock('./StandardLedgerRow', () => ({ StandardLedgerRow: jest.fn(() => null) }));
jest.mock('@/session/AuthProvider', () => ({ useAuth: () => ({ user: { id: 'coach' } }) }));

const createdAt = '2025-03-11T00:00:00Z';
const NOTE = 'The bank does not know this account number.';

/** Each response has new objects, as from a server. */
function mockWallet() {
  const page = <Item,>(...items: Item[]) => ({
    ok: true as const,
    data: { items, nextCursor: null },
  });
  jest.mocked(fetchCoachWallet).mockImplementation(async () => ({
    ok: true,
    data: {
      currency: 'JPY',
      minorUnit: 0,
      availableMinor: 9000,
      frozenMinor: 0,
      estimatedIncomeMinor: 0,
      withdrawEnabled: true,
      withdrawDisabledReason: null,
      cashPickupSupported: false,
      limits: { minMinor: 1000, maxMinor: 100_000, feeBasisPoints: 250 },
    },
  }));
  jest.mocked(fetchPayoutAccounts).mockImplementation(async () => page());
  jest
    .mocked(fetchWalletLedger)
    .mockImplementation(async () =>
      page(
        readLedgerItem({ id: 'income', type: 'income', amountMinor: 9000, createdAt }),
        readLedgerItem({ id: 'returned', type: 'withdraw_reject', withdrawalId: 'w', createdAt }),
      ),
    );
  jest
    .mocked(fetchWithdrawals)
    .mockImplementation(async () =>
      page(readWithdrawal({ id: 'w', status: 'rejected', rejectionNote: NOTE, createdAt })),
    );
}

test('an unchanged wallet keeps its rows, and the activity says why a payout was refused', async () => {
  jest.useFakeTimers();
  mockWallet();
  const settle = () => act(() => jest.advanceTimersByTimeAsync(1000));
  renderOnPage(<CoachWalletScreen />);
  await settle();
  const rendered = jest.mocked(StandardLedgerRow).mock.calls.length;
  expect(rendered).toBeGreaterThan(0);
  act(() => recordChanges.notify('coachEarnings'));
  await settle();
  expect(fetchWalletLedger).toHaveBeenCalledTimes(2);
  expect(StandardLedgerRow).toHaveBeenCalledTimes(rendered);

  fireEvent.press(screen.getByRole('button', { name: /withdrawal/i }));
  await settle();
  expect(screen.getByText(NOTE)).toBeOnTheScreen();
});
