import { WebSocket } from 'ws';

import { endSignInCalls } from '@/runtime/backend/signInCalls';
import { mobileNetworkRuntime } from '@/runtime/network/mobileNetworkRuntime';

import { type AuthForm, emptyForm } from './authForm';
import { handlePhoneSubmit } from './phoneFlow';

// The Supabase client requires a global WebSocket, which older versions of Node lack.
Object.assign(globalThis, { WebSocket });

const form: AuthForm = {
  ...emptyForm(),
  flow: 'phone',
  phoneStep: 'verify',
  countryCode: '＋８６',
  phone: '138 0013 8000',
  password: ' secret ',
  code: '12 34 56',
};
const recovery = { requestPhoneCode: jest.fn(), verifyPhoneCode: jest.fn() };

const session = {
  access_token: 'access',
  refresh_token: 'refresh',
  expires_in: 3600,
  token_type: 'bearer',
  user: { id: 'new' },
};

/** Fakes the response to the registration, and whether the password signs in afterwards. */
function serve(registration: () => Response, signsIn: boolean) {
  const sent: string[] = [];
  jest.spyOn(console, 'error').mockImplementation(() => undefined);
  jest.spyOn(globalThis, 'fetch').mockImplementation(async (url, init) => {
    const path = new URL(String(url)).pathname;
    sent.push(`${path} ${String(init?.body ?? '')}`);
    if (path === '/api/auth/complete-phone-registration') return registration();
    return signsIn
      ? Response.json(session)
      : Response.json({ code: 'invalid_credentials', msg: 'no' }, { status: 400 });
  });
  return sent;
}

const refused = (status: number, error: string) => () =>
  Response.json({ ok: false, error }, { status });
const lost = () => {
  throw new TypeError('Network request failed');
};
const COMMITTED = 'registration_committed_sign_in_required';

test('completes a registration with the code, and signs in', async () => {
  const sent = serve(() => Response.json({ ok: true, session }), true);
  expect(await handlePhoneSubmit(form, 'zh-TW', recovery)).toBe('signed_in');
  const body = { phone: '+8613800138000', password: 'secret', otp: '123456' };
  expect(sent[0]).toBe(
    `/api/auth/complete-phone-registration ${JSON.stringify({ ...body, preferred_language: 'zh-TW' })}`,
  );
});

test.each([
  ['an account that exists already', refused(409, COMMITTED)],
  ['a lost response', lost],
])('signs in with the password after %s', async (_, registration) => {
  serve(registration, true);
  expect(await handlePhoneSubmit(form, 'en', recovery)).toBe('signed_in');
});

test.each([
  [refused(400, 'invalid_otp'), { field: 'auth.recoveryPhoneCodeInvalid' }],
  [refused(429, 'too_many_attempts'), { error: 'auth.recoveryRateLimited' }],
  [refused(500, 'internal_error'), { error: 'auth.loginError' }],
  [() => new Response('<html>'), { error: 'auth.loginError' }],
  [
    refused(409, COMMITTED),
    { success: 'auth.phoneRegistrationCommittedLogin', step: 'credentials' },
  ],
  [
    () => Response.json({ ok: true, session }),
    { success: 'auth.phoneRegistrationCommittedLogin', step: 'credentials' },
  ],
  [lost, { error: 'auth.phoneRegistrationRecoveryLogin', step: 'credentials' }],
])(
  'shows the result of a registration after which nobody is signed in: %#',
  async (registration, expected) => {
    serve(registration, false);
    const outcome = await handlePhoneSubmit(form, 'en', recovery);
    if (outcome === 'signed_in') throw new Error('Nobody should be signed in.');
    const { error, success, fieldErrors, phoneStep } = outcome;
    const shown = { error: error?.((key) => key), success: success?.((key) => key) };
    expect({ ...shown, field: fieldErrors?.code, step: phoneStep }).toEqual(expected);
  },
);

test('a registration offline is not sent, and keeps the step for the code', async () => {
  const sent = serve(lost, false);
  mobileNetworkRuntime.setOnline(false);
  const outcome = await handlePhoneSubmit(form, 'en', recovery);
  mobileNetworkRuntime.setOnline(true);
  expect(outcome).toEqual({ error: expect.any(Function) });
  expect(sent).toEqual([]);
});

test('a registration whose response arrives after leaving the screen signs nobody in', async () => {
  const sent = serve(() => {
    endSignInCalls();
    return Response.json({ ok: true, session });
  }, true);
  expect(await handlePhoneSubmit(form, 'en', recovery)).toEqual({});
  expect(sent).toHaveLength(1);
});
