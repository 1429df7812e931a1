/*
 * Handles sign-in, the signed-in person's own account and sign-out, with the accounts found by a
 * direct search of the state. The token route gets a grant from a password or a refresh token and
 * turns it into the answer. The routes for the user and for signing out take their account or
 * session from signedInCaller(), which throws if authentication failed. A new password is checked
 * against the old hash before it replaces it.
 */
import { sentRecord, type Call, type Family, type JsonRecord } from '../core/family';
import { accounts, type Account } from '../data/accounts';
import { hashPassword, isPassword } from '../hosted/passwords';
import type { Caller, Grant } from '../hosted/sessions';
import { grantAnswer, signInRefusal, userAnswer } from '../hosted/signInAnswers';

const MIN_PASSWORD = 6;
/**
 * Turns anything but a string into an empty one, so that missing and malformed fields are treated
 * alike below.
 */
const text = (value: unknown) => (typeof value === 'string' ? value : '');

/** The calls of the sign-in service for people who have an account. */
const signIn: Family = ({ web, state, sessions }) => {
  function findAccount(body: JsonRecord): Account | undefined {
    const email = text(body.email).toLowerCase();
    // Removes plus signs and white space, so +81 90 1234 becomes 81901234 and can match a number
    // stored as digits.
    const phone = text(body.phone).replace(/[+\s]/g, '');
    // Without this check, two empty strings would go on to the search, which would then compare
    // phone numbers with an empty one.
    if (!email && !phone) {
      throw signInRefusal(400, 'validation_failed', 'missing email or phone');
    }
    // The e-mail address decides when both are sent, and the phone number is then ignored.
    return accounts(state).find((account) =>
      email ? account.email === email : account.phone === phone,
    );
  }

  function withPassword(body: JsonRecord): Grant {
    const account = findAccount(body);
    // One error covers an unknown account and a wrong password, so the answer doesn't reveal which
    // it was.
    if (!account || !isPassword(text(body.password), account.passwordHash)) {
      throw signInRefusal(400, 'invalid_credentials', 'Invalid login credentials');
    }
    // The contact used to sign in is the one that has to be confirmed. Someone with a confirmed
    // address and an unconfirmed number can sign in with the address but not with the number.
    if (body.email ? !account.emailConfirmedAt : !account.phoneConfirmedAt) {
      const [code, name] = body.email ? ['email', 'Email'] : ['phone', 'Phone'];
      throw signInRefusal(400, `${code}_not_confirmed`, `${name} not confirmed`);
    }
    account.lastSignInAt = new Date().toISOString();
    return sessions.begin(account);
  }

  function withRefreshToken(body: JsonRecord): Grant {
    const grant = sessions.refresh(text(body.refresh_token));
    // sessions.refresh() reports a failure as a string, and anything else is the new grant.
    if (typeof grant !== 'string') return grant;
    throw grant === 'already_used'
      ? signInRefusal(400, 'refresh_token_already_used', 'Invalid Refresh Token: Already Used')
      : signInRefusal(
          400,
          'refresh_token_not_found',
          'Invalid Refresh Token: Refresh Token Not Found',
        );
  }

  web.post('/auth/v1/token', async (call) => {
    const body = await sentRecord(call);
    switch (call.req.query('grant_type')) {
      case 'password':
        return grantAnswer(withPassword(body));
      case 'refresh_token':
        return grantAnswer(withRefreshToken(body));
      default:
        throw signInRefusal(400, 'validation_failed', 'unsupported_grant_type');
    }
  });

  web.get('/auth/v1/user', (call) => Response.json(userAnswer(signedInCaller(call).account)));

  web.put('/auth/v1/user', async (call) => {
    const caller = signedInCaller(call);
    const { account } = caller;
    const { password, data } = await sentRecord(call);
    if (typeof password === 'string') {
      // Throws before anything is changed, so a rejected password leaves the account and its
      // sessions as they were. It must run before the next line, because it compares with the old
      // hash.
      checkNewPassword(account, password);
      account.passwordHash = hashPassword(password);
      // Ends the account's other sessions and keeps the one that made this change.
      sessions.end(caller, 'others');
    }
    // Sent keys replace those with the same name, and other metadata stays. If no data was sent,
    // nothing is merged.
    Object.assign(account.metadata, data);
    account.updatedAt = new Date().toISOString();
    return Response.json(userAnswer(account));
  });

  web.post('/auth/v1/logout', (call) => {
    // Signing out without a scope means global, the widest of the three.
    const scope = call.req.query('scope') ?? 'global';
    if (scope !== 'global' && scope !== 'local' && scope !== 'others') {
      throw signInRefusal(400, 'validation_failed', `Unsupported logout scope "${scope}"`);
    }
    sessions.end(signedInCaller(call), scope);
    return new Response(null, { status: 204 });
  });
};

export default signIn;

function checkNewPassword(account: Account, password: string): void {
  // Five characters are refused and six pass. The length is checked first, so a short password
  // that equals the old one is reported as weak.
  if (password.length < MIN_PASSWORD) {
    const message = `Password should be at least ${MIN_PASSWORD} characters.`;
    throw signInRefusal(422, 'weak_password', message, { weak_password: { reasons: ['length'] } });
  }
  // The old password is known only as a hash, so the new one is tested against that hash and not
  // compared as text.
  if (isPassword(password, account.passwordHash)) {
    const message = 'New password should be different from the old password.';
    throw signInRefusal(422, 'same_password', message);
  }
}

/**
 * The strings are reasons for failure. A guest gets 401, as no token was accepted at all, and the
 * others get 403. What remains for the default branch is the signed-in caller.
 */
function signedInCaller(call: Call): Caller {
  const { caller } = call.var;
  switch (caller) {
    case 'guest':
      throw signInRefusal(401, 'no_authorization', 'This endpoint requires a valid Bearer token');
    case 'bad_jwt':
      throw signInRefusal(
        403,
        caller,
        'invalid JWT: unable to parse or verify signature, token signature is invalid',
      );
    case 'expired':
      throw signInRefusal(
        403,
        'bad_jwt',
        'invalid JWT: unable to parse or verify signature, token has invalid claims: token is expired',
      );
    case 'session_not_found':
      throw signInRefusal(403, caller, 'Session from session_id claim in JWT does not exist');
    case 'user_not_found':
      throw signInRefusal(403, caller, 'User from sub claim in JWT does not exist');
    default:
      return caller;
  }
}
