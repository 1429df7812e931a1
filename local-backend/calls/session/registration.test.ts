/*
 * Tests registration, contact changes and password recovery end to end, through the real client
 * calls and routes of a test backend. Codes and links are read from the backend's outbox, as a
 * person would read them from a message. Tests that depend on waiting replace Date.now, which the
 * backend reads too, and restore it afterwards. Several steps build on the ones before them within
 * a test, so their order matters.
 */
import { getLegalConsentBundle } from '../../../src/domain/legal/consentBundle';
import { backendForTests } from '../../backendForTests';
import type { Message } from '../../core/Outbox';
import { people, SAMPLE_PASSWORD } from '../../data/people';

const { learner, coach } = people;
const { address, call, control, newClient, signIn } = backendForTests();

/**
 * Takes the newest message, because a contact may have been sent several codes. It throws when
 * there is none, which other tests use to prove that nothing was sent.
 */
async function lastMessage(to: string): Promise<Message> {
  const messages = (await control(`outbox?to=${encodeURIComponent(to)}`)) as Message[];
  const last = messages.at(-1);
  if (!last) throw new Error(`Nothing was sent to ${to}.`);
  return last;
}

/** The metadata that the app sends when it creates an account. */
async function consented(contact: string, role = 'coach') {
  const documents = getLegalConsentBundle('en');
  // The nonce is bound to the contact given here, so it has to be the one that later signs up.
  const { data: nonce } = await newClient().rpc('release015_begin_registration_consent', {
    p_documents: documents,
    p_locale: 'en',
    p_flow_binding: contact,
  });
  return {
    role,
    preferred_language: 'en',
    legal_policy_manifest: documents,
    legal_registration_nonce: nonce as string,
  };
}

test('a new e-mail address needs consent, and is confirmed by the link in the e-mail, which works once', async () => {
  const email = 'new@example.com';
  const { auth } = newClient();
  const signUp = async (contact: string) =>
    auth.signUp({ email, password: 'secret', options: { data: await consented(contact) } });
  // The consent was given for another address than the one signing up, so the registration fails.
  expect((await signUp('other@example.com')).error?.status).toBe(500);
  expect((await signUp(email)).data).toMatchObject({ user: { email }, session: null });
  // The sign-up just before has already sent a message to this address, so an immediate repeat is
  // held back.
  expect((await signUp(email)).error?.code).toBe('over_email_send_rate_limit');

  const withPassword = () => auth.signInWithPassword({ email, password: 'secret' });
  // The password is right here, so the refusal is due to the unconfirmed address alone.
  expect((await withPassword()).error?.code).toBe('email_not_confirmed');
  const { link = '' } = await lastMessage(email);
  // With manual redirects, fetch returns the redirect itself, and the test can read its location
  // without loading the page.
  expect((await fetch(link, { redirect: 'manual' })).headers.get('location')).not.toMatch('error');
  expect((await fetch(link, { redirect: 'manual' })).headers.get('location')).toMatch(
    'otp_expired',
  );
  expect((await withPassword()).error).toBeNull();
});

test('registering a used address reveals nothing, and its owner gets no e-mail', async () => {
  const { data, error } = await newClient().auth.signUp({
    email: learner.email,
    password: 'secret',
  });
  // The answer has the form of a successful sign-up; the empty identities list is what differs.
  expect({ error, identities: data.user?.identities }).toEqual({ error: null, identities: [] });
  // The user in the answer is made up for the occasion, so nothing of the real account may show up
  // in it.
  for (const own of [learner.id, learner.phone, learner.name]) {
    expect(JSON.stringify(data.user)).not.toContain(own);
  }
  await expect(lastMessage(learner.email)).rejects.toThrow('Nothing was sent');
});

test.each(['https://evil.example/', '//evil.example/'])(
  'a confirmation link does not redirect to %s',
  async (site) => {
    // The link has no token, so it must end in an error. The second site has no scheme: resolved
    // against the backend's address, it would still lead to another host.
    const link = address(`/auth/v1/verify?redirect_to=${encodeURIComponent(site)}`);
    const { headers } = await fetch(link, { redirect: 'manual' });
    // The redirect must not go to the host that the request named, either.
    expect(headers.get('location')).toMatch(/^http:\/\/localhost:\d+\?error=access_denied/);
  },
);

test('a phone number is registered with its code, and only once', async () => {
  const phone = '+8613800138000';
  const { auth } = newClient();
  const complete = (otp = '') =>
    call('POST /api/auth/complete-phone-registration', { phone, otp, password: 'secret' });
  await auth.signInWithOtp({ phone, options: { data: await consented(phone) } });
  const { code } = await lastMessage(phone);
  // A wrong code does not use up the right one, which still works in the next step.
  expect(await complete('12345')).toMatchObject({ status: 400, body: { error: 'invalid_otp' } });
  const { body } = await complete(code);
  // The returned tokens must form a working session. The number is stored as digits, without the
  // plus sign.
  expect((await auth.setSession(body.session)).data.user?.phone).toBe('8613800138000');

  // Sets the clock 61 seconds ahead, so that a second code can be sent to the same number.
  const later = jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 61_000);
  await auth.signInWithOtp({ phone });
  // The code itself is valid this time. The call is refused because the number is already
  // confirmed.
  expect((await complete((await lastMessage(phone)).code)).body.error).toBe(
    'registration_committed_sign_in_required',
  );
  later.mockRestore();
  expect((await auth.signInWithPassword({ phone, password: 'secret' })).error).toBeNull();
});

test('a code stops working after five wrong attempts, and when it expires', async () => {
  const { auth } = await signIn(learner.email);
  const phone = '+819000000099';
  const verify = (token = '') => auth.verifyOtp({ type: 'phone_change', phone, token });
  await auth.updateUser({ phone });
  const { code } = await lastMessage(phone);
  // Each of the five wrong codes gets the ordinary answer; the limit shows at the sixth attempt,
  // although its code is right.
  for (let attempt = 0; attempt < 5; attempt += 1) {
    expect((await verify('wrong')).error?.code).toBe('otp_expired');
  }
  expect((await verify(code)).error?.code).toBe('over_request_rate_limit');

  const clock = jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 61_000);
  // The service looks for an account with this number, and does not reveal that there is none.
  expect((await auth.resend({ type: 'phone_change', phone })).error).toBeNull();
  // The same code is still the newest message, which proves that the resend sent nothing.
  expect((await lastMessage(phone)).code).toBe(code);
  await auth.updateUser({ phone });
  // Date.now is already replaced here, so the 11 minutes are added to the moved time. They
  // therefore count from when the newest code was sent.
  clock.mockReturnValue(Date.now() + 11 * 60_000);
  expect((await verify((await lastMessage(phone)).code)).error?.code).toBe('otp_expired');
  clock.mockRestore();
});

test('a new e-mail address applies once its code is confirmed, and must not belong to another account', async () => {
  const { auth } = await signIn(learner.email);
  const email = 'moved@example.com';
  expect((await auth.updateUser({ email: coach.email })).error?.code).toBe('email_exists');
  // The answer still shows the old address, because the new one waits for its code.
  expect((await auth.updateUser({ email })).data.user?.email).toBe(learner.email);
  const { code = '' } = await lastMessage(email);
  await auth.verifyOtp({ type: 'email_change', email, token: code });
  expect((await auth.getUser()).data.user?.email).toBe(email);
});

describe('a forgotten password', () => {
  const ask = (path: string, body: object) => call(`POST /api/mobile/auth/recovery/${path}`, body);
  const password = 'new-snow';

  test('can be replaced with a link, which signs the account out everywhere', async () => {
    const elsewhere = await signIn(learner.email);
    await ask('email/request', { email: learner.email });
    // The token is in the fragment of the link. Cutting off the leading # leaves text that
    // URLSearchParams can read.
    const { hash } = new URL((await lastMessage(learner.email)).link ?? '');
    const tokenHash = new URLSearchParams(hash.slice(1)).get('token_hash');
    const { operationToken } = (await ask('validate', { tokenHash })).body.data;
    // The first validation used up the link.
    expect((await ask('validate', { tokenHash })).status).toBe(400);

    const change = (next: string) => ask('password', { operationToken, password: next });
    // The account already has this password. The refusal must leave the operation open, since the
    // next line uses the same token again.
    expect((await change(SAMPLE_PASSWORD)).status).toBe(422);
    expect((await change(password)).body.data).toEqual({ state: 'completed' });
    expect((await change('another')).status).toBe(409);
    expect((await ask('status', { operationToken })).body.data).toEqual({ state: 'completed' });
    // A session begun before the change must no longer work.
    expect((await elsewhere.auth.getUser()).error).toBeTruthy();
    const signInResult = await newClient().auth.signInWithPassword({
      email: learner.email,
      password,
    });
    expect(signInResult.error).toBeNull();
  });

  test('can be replaced with a code, after a wait if there were wrong attempts', async () => {
    const phone = `+${learner.phone}`;
    const { challengeToken } = (await ask('phone/request', { phone })).body.data;
    const { code } = await lastMessage(phone);
    const verify = (entered?: string) =>
      ask('phone/verify', { phone, code: entered, challengeToken });
    expect((await verify('0')).status).toBe(400);
    expect((await verify('0')).status).toBe(400);
    // The third wrong code starts the wait: 30 seconds, with two of five attempts left.
    const cooldown = { state: 'cooldown', retryAfter: 30, remainingAttempts: 2 };
    expect((await verify('0')).body.data).toEqual(cooldown);
    // Even the right code has to wait, but it isn't counted or used up, so it works after the 30
    // seconds.
    expect((await verify(code)).body.data.state).toBe('cooldown');
    const clock = jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 30_000);
    expect((await verify(code)).body.data.state).toBe('verified');
    clock.mockRestore();
  });

  test('does not reveal whether an account exists', async () => {
    // No account has this number. The test expects a challenge token all the same, and no message.
    const phone = '+10000000';
    expect((await ask('email/request', { email: 'nobody@example.com' })).body.ok).toBe(true);
    expect((await ask('phone/request', { phone })).body.data.challengeToken).toBeTruthy();
    await expect(lastMessage(phone)).rejects.toThrow('Nothing was sent');
  });
});
