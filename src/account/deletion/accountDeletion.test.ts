/*
 * Checks the deletion flow without a server, by mocking the export and account services. Each test
 * drives an `AccountDeletion` through its public methods and then reads its state or the recorded
 * calls. The main concern is that only an explicit confirmation counts as a deletion and that the
 * request goes out once.
 */
import { deleteAccountDataExportsForUser } from '@/session/accountDataExport';
import { confirmAccountDeletion, requestAccountDeletionOtp } from '@/session/accountService';

import { AccountDeletion } from './accountDeletion';

jest.mock('@/session/accountDataExport');
jest.mock('@/session/accountService', () => ({
  confirmAccountDeletion: jest.fn(),
  requestAccountDeletionOtp: jest.fn(),
  // Never settles, so an eligibility check can't change the state in the middle of a test.
  fetchAccountDeletionEligibility: () => new Promise(() => undefined),
}));

const CONTACT = { kind: 'email', value: 'mia@tarnova.example' } as const;

/**
 * An answer has two layers: the outer `ok` says that the request went through, the inner one what
 * the server decided. `refused` fails in the outer layer.
 */
const answered = (data: Record<string, unknown>) => ({ ok: true, data }) as const;
const refused = (error: string) => ({ ok: false, status: 400, failure: 'server', error }) as const;

async function atCode(): Promise<AccountDeletion> {
  const deletion = new AccountDeletion();
  jest.mocked(requestAccountDeletionOtp).mockResolvedValue(answered({ ok: true }));
  await deletion.sendCode(CONTACT);
  deletion.setOtp('123456');
  return deletion;
}

// Clears the recorded calls but keeps the mocked answers, so each test sets the answers it depends
// on.
beforeEach(() => jest.clearAllMocks());

// The same `RATE_LIMITED` is recognized inside an answered request, but becomes a general error
// when the request itself failed.
test.each([
  [answered({ ok: false, error: 'RATE_LIMITED' }), 'rateLimited'],
  [refused('RATE_LIMITED'), 'genericError'],
])('a code that was not sent (%j) is told as %s', async (answer, error) => {
  const deletion = new AccountDeletion();
  jest.mocked(requestAccountDeletionOtp).mockResolvedValue(answer);
  await deletion.sendCode(CONTACT);
  expect(deletion.state.read()).toMatchObject({ step: 'review', sendingCode: false, error });
});

// The third row has `ok: true` in both layers but no `deleted: true`, and must still count as a
// failure.
test.each([
  [refused('INVALID_OTP'), 'verify', 'otpError'],
  [answered({ ok: false, error: 'INVALID_OTP' }), 'verify', 'genericError'],
  [answered({ ok: true, data: {} }), 'verify', 'genericError'],
  [refused('ACCOUNT_DELETION_BLOCKED'), 'review', undefined],
])('%j is no deletion', async (answer, step, error) => {
  const deletion = await atCode();
  jest.mocked(confirmAccountDeletion).mockResolvedValue(answer);
  expect(await deletion.performDelete('mia', CONTACT)).toBe(false);
  expect(deletion.state.read()).toMatchObject({ step, error, otp: '123456', deleting: false });
  expect(deleteAccountDataExportsForUser).not.toHaveBeenCalled();
});

test('a deletion is sent once, without a reason that was taken back, and takes the exports along', async () => {
  const deletion = await atCode();
  deletion.toggleReason('price');
  deletion.toggleReason('price');
  const gone = answered({ ok: true, data: { deleted: true } });
  jest.mocked(confirmAccountDeletion).mockResolvedValue(gone);
  const perform = () => deletion.performDelete('mia', CONTACT);
  // The second call starts while the first is pending, and the third after it has succeeded. Both
  // must return false without another request.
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
