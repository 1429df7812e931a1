/*
 * Signs people in with a password or a refresh token, and lets a signed-in person read and change
 * their account or sign out. Both kinds of sign-in produce a grant, which the token route turns
 * into a session response. The other routes first pass through signedInCaller(), which turns a
 * failed authentication into the matching error. Changing a contact here sends a code and leaves
 * the account's contact as it is.
 */
import type { AddRoutes } from '../../backendContext';
import { text, type JsonRecord } from '../../core/json';
import { isPassword } from '../../core/passwords';
import type { Account } from '../../data/accounts';
import { jsonBody, type Call } from '../../hosted/call';
import { accountAt, sentContact, type Contact } from '../../hosted/contacts';
import { changePassword } from '../../hosted/newPasswords';
import type { Caller, Grant } from '../../hosted/Sessions';
import { sessionResponse, signInRefusal, userView } from '../../hosted/signInResponses';

/** The routes of the sign-in service for people who have an account. */
export const signIn: AddRoutes = ({ web, state, sessions, codes }) => {
  function withPassword(body: JsonRecord): Grant {
    const contact = sentContact(body);
    const account = accountAt(state, contact);
    // An unknown contact and a wrong password get the same error, so the answer doesn't tell which
    // accounts exist.
    if (!account || !isPassword(text(body.password), account.passwordHash)) {
      throw signInRefusal(400, 'invalid_credentials', 'Invalid login credentials');
    }
    const { kind } = contact;
    // The field name is built from the kind, as in emailConfirmedAt. Checking after the password
    // means that only someone who knows it learns that the contact is unconfirmed.
    if (!account[`${kind}ConfirmedAt`]) {
      const name = kind === 'email' ? 'Email' : 'Phone';
      throw signInRefusal(400, `${kind}_not_confirmed`, `${name} not confirmed`);
    }
    account.lastSignInAt = new Date().toISOString();
    return sessions.begin(account);
  }

  function withRefreshToken(body: JsonRecord): Grant {
    const grant = sessions.refresh(text(body.refresh_token));
    // A string is the reason for a failure, and anything else is the new grant.
    if (typeof grant !== 'string') return grant;
    throw grant === 'already_used'
      ? signInRefusal(400, 'refresh_token_already_used', 'Invalid Refresh Token: Already Used')
      : signInRefusal(
          400,
          'refresh_token_not_found',
          'Invalid Refresh Token: Refresh Token Not Found',
        );
  }

  /** Sends a code to the new contact. It replaces the old one when the code is confirmed. */
  function beginContactChange(account: Account, contact: Contact): void {
    const { kind, value } = contact;
    // Sending the current contact again changes nothing. Without this check, the next one would
    // find the person's own account and report the contact as taken.
    if (account[kind] === value) return;
    if (accountAt(state, contact)) {
      const name = kind === 'email' ? 'email address' : 'phone number';
      const message = `A user with this ${name} has already been registered`;
      throw signInRefusal(422, `${kind}_exists`, message);
    }
    // The account id goes with the code, because the new contact can't be used to find the account
    // yet.
    codes.send(`${kind}_change`, value, account.id);
  }

  web.post('/auth/v1/token', async (call) => {
    const body = await jsonBody(call);
    switch (call.req.query('grant_type')) {
      case 'password':
        return sessionResponse(withPassword(body));
      case 'refresh_token':
        return sessionResponse(withRefreshToken(body));
      // A missing grant_type ends up here as well.
      default:
        throw signInRefusal(400, 'validation_failed', 'unsupported_grant_type');
    }
  });

  web.get('/auth/v1/user', (call) => Response.json(userView(signedInCaller(call).account)));

  web.put('/auth/v1/user', async (call) => {
    const caller = signedInCaller(call);
    const { account } = caller;
    const body = await jsonBody(call);
    const { password, data } = body;
    if (typeof password === 'string') {
      changePassword(account, password);
      // The session that made the change stays signed in, while the account's other sessions end.
      sessions.end(caller, 'others');
    }
    // An empty string counts as not sent, so it can't clear a contact.
    if (body.email || body.phone) beginContactChange(account, sentContact(body));
    // Merges at the top level: keys that were sent replace the old ones, the rest stay, and
    // missing data changes nothing.
    Object.assign(account.metadata, data);
    account.updatedAt = new Date().toISOString();
    return Response.json(userView(account));
  });

  web.post('/auth/v1/logout', (call) => {
    const scope = call.req.query('scope') ?? 'global';
    // The scope is checked before the caller, so an unknown scope gets 400 even from a guest. The
    // check also narrows the type for sessions.end().
    if (scope !== 'global' && scope !== 'local' && scope !== 'others') {
      throw signInRefusal(400, 'validation_failed', `Unsupported logout scope "${scope}"`);
    }
    sessions.end(signedInCaller(call), scope);
    return new Response(null, { status: 204 });
  });
};

/**
 * The caller is either one of these strings, each naming a reason for failure, or the signed-in
 * caller. Handling each string leaves the default branch with the caller type alone.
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
      // An expired token shares the code bad_jwt with an unreadable one, and the message alone
      // tells them apart.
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
