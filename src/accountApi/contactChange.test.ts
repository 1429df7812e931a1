import { AuthApiError, AuthRetryableFetchError } from '@supabase/supabase-js';

import { getSupabase } from '@/runtime/backend/supabaseClient';

import { callAccountRecord } from './callAccountApi';
import { confirmAccountContactOtp, requestAccountContactOtp } from './contactChange';

jest.mock('@/runtime/backend/supabaseClient', () => ({
  getSupabase: jest.fn(),
}));
jest.mock('./callAccountApi', () => ({ callAccountRecord: jest.fn() }));

const done = { error: null };
const auth = {
  getUser: jest.fn(),
  updateUser: jest.fn(),
  verifyOtp: jest.fn(),
  refreshSession: jest.fn(),
};

function signedInAs(user: { email?: string; phone?: string }) {
  auth.getUser.mockResolvedValue({ data: { user }, error: null });
}

beforeEach(() => {
  jest.mocked(getSupabase).mockReturnValue({ auth } as unknown as ReturnType<typeof getSupabase>);
  for (const call of [auth.updateUser, auth.verifyOtp]) {
    call.mockReset().mockResolvedValue(done);
  }
  jest
    .mocked(callAccountRecord)
    .mockReset()
    .mockResolvedValue({ ok: true, data: { phoneVerified: true } });
});

test.each([
  ['email', 'MIA@tarnova.example ', { email: 'mia@tarnova.example' }],
  ['phone', '+81 90-0000-0001', { phone: '819000000001' }],
] as const)('refuses the current %s of the account', async (kind, value, user) => {
  signedInAs(user);
  expect(await requestAccountContactOtp(kind, value)).toEqual({ ok: false, error: 'CONTACT_SAME' });
  expect(auth.updateUser).not.toHaveBeenCalled();
});

test('sends a code to the new contact', async () => {
  signedInAs({ email: 'p+819000000001@alpinix.auth', phone: '819000000001' });
  expect(await requestAccountContactOtp('email', 'New@tarnova.example')).toEqual({ ok: true });
  expect(auth.updateUser).toHaveBeenLastCalledWith({ email: 'new@tarnova.example' });
  await requestAccountContactOtp('phone', '+886900000002');
  expect(auth.updateUser).toHaveBeenLastCalledWith({ phone: '+886900000002' });
});

test('accepts a changed number that the service returns without "+"', async () => {
  signedInAs({ phone: '886900000002' });
  expect(await confirmAccountContactOtp('phone', '+886900000002', '12 34-56')).toEqual({
    ok: true,
    data: { phoneVerified: true },
  });
  expect(auth.verifyOtp).toHaveBeenCalledWith({
    type: 'phone_change',
    phone: '+886900000002',
    token: '123456',
  });
});

test('completes the change when the response to the first use of the code was lost', async () => {
  signedInAs({ email: 'new@tarnova.example' });
  auth.verifyOtp.mockResolvedValue({ error: new Error('Token has expired or is invalid') });
  expect(await confirmAccountContactOtp('email', 'new@tarnova.example', '123456')).toMatchObject({
    ok: true,
  });
  expect(auth.refreshSession).toHaveBeenCalled();
});

test.each([{}, { phone: '819000000001' }])(
  'reports a number that did not change (%j) as a failure',
  async (user) => {
    signedInAs(user);
    const result = await confirmAccountContactOtp('phone', '+886900000002', '123456');
    expect(result).toEqual({ ok: false, error: 'CONTACT_UPDATE_FAILED' });
    expect(callAccountRecord).not.toHaveBeenCalled();
  },
);

test.each([
  ['A user has already been registered at this rate', 'CONTACT_IN_USE'],
  ['Email rate limit exceeded', 'RATE_LIMITED'],
  ['Token has expired or is invalid', 'INVALID_OTP'],
  ['Something else', 'CONTACT_UPDATE_FAILED'],
])('reads the refusal "%s" as %s', async (message, error) => {
  signedInAs({});
  const refusal = new AuthApiError(message, 400, undefined);
  auth.updateUser.mockResolvedValue({ error: refusal });
  auth.verifyOtp.mockRejectedValue(refusal);
  expect(await requestAccountContactOtp('phone', '+886900000002')).toEqual({ ok: false, error });
  expect(await confirmAccountContactOtp('phone', '+886900000002', '1')).toEqual({
    ok: false,
    error,
  });
});

test('a code is on its way when the next request after a lost response is too frequent', async () => {
  signedInAs({});
  auth.updateUser
    .mockResolvedValueOnce({ error: new AuthRetryableFetchError('Failed to fetch', 0) })
    .mockResolvedValue({ error: new AuthApiError('Email rate limit exceeded', 429, undefined) });
  const request = () => requestAccountContactOtp('email', 'new@tarnova.example');
  expect(await request()).toMatchObject({ ok: false });
  expect(await request()).toEqual({ ok: true });
});
