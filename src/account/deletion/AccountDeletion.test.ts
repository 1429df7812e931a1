import { deleteAccountDataExportsForUser } from '@/accountApi/accountDataExport';
import { confirmAccountDeletion, requestAccountDeletionOtp } from '@/accountApi/deletionApi';

import { AccountDeletion } from './AccountDeletion';

jest.mock('@/accountApi/accountDataExport');
jest.mock('@/accountApi/deletionApi', () => ({
  confirmAccountDeletion: jest.fn(),
  requestAccountDeletionOtp: jest.fn(),
  fetchAccountDeletionEligibility: () => new Promise(() => undefined),
}));

const CONTACT = { kind: 'email', value: 'mia@tarnova.example' } as const;

const refused = (error: string) => ({ ok: false, status: 400, failure: 'server', error }) as const;

async function atCode(): Promise<AccountDeletion> {
  const deletion = new AccountDeletion();
  jest.mocked(requestAccountDeletionOtp).mockResolvedValue('sent');
  await deletion.sendCode(CONTACT);
  deletion.setOtp('123456');
  return deletion;
}

beforeEach(() => jest.clearAllMocks());

test.each([
  ['too_often', 'rateLimited'],
  ['failed', 'sendError'],
] as const)('reports a code that was not sent (%s) as %s', async (outcome, error) => {
  const deletion = new AccountDeletion();
  jest.mocked(requestAccountDeletionOtp).mockResolvedValue(outcome);
  await deletion.sendCode(CONTACT);
  expect(deletion.state.read()).toMatchObject({ step: 'review', sendingCode: false, error });
});

test.each([
  [refused('INVALID_OTP'), 'verify', 'otpError'],
  [{ ok: true, data: false } as const, 'verify', 'genericError'],
  [refused('ACCOUNT_DELETION_BLOCKED'), 'review', undefined],
])('does not treat %j as a deletion', async (response, step, error) => {
  const deletion = await atCode();
  jest.mocked(confirmAccountDeletion).mockResolvedValue(response);
  expect(await deletion.performDelete('mia', CONTACT)).toBe(false);
  expect(deletion.state.read()).toMatchObject({ step, error, otp: '123456', deleting: false });
  expect(deleteAccountDataExportsForUser).not.toHaveBeenCalled();
});

test('sends a deletion once, without a deselected reason, and deletes the exports', async () => {
  const deletion = await atCode();
  deletion.toggleReason('price');
  deletion.toggleReason('price');
  const deleted = { ok: true, data: true } as const;
  jest.mocked(confirmAccountDeletion).mockResolvedValue(deleted);
  const perform = () => deletion.performDelete('mia', CONTACT);
  expect([...(await Promise.all([perform(), perform()])), await perform()]).toEqual([
    true,
    false,
    false,
  ]);
  expect(jest.mocked(confirmAccountDeletion).mock.calls).toEqual([
    [{ ...CONTACT, otp: '123456', reasonCode: null }],
  ]);
  expect(deleteAccountDataExportsForUser).toHaveBeenCalledWith('mia');
});
