/*
 * Creates accounts and confirms contacts with links and codes. Sign-up by e-mail sends a link,
 * which the GET verify route redeems before redirecting to the site. The otp route sends a code by
 * e-mail or text message, and the POST verify route exchanges it for a session. Both ways share
 * the codes object, and a contact counts as confirmed once its code has been redeemed.
 */
import { parseUrl } from '../../../src/domain/parseUrl';
import type { AddRoutes } from '../../backendContext';
import { isRecord, text } from '../../core/json';
import { newAccount } from '../../data/accounts';
import { jsonBody } from '../../hosted/call';
import { accountAt, confirmContact, sentContact } from '../../hosted/contacts';
import { register } from '../../hosted/newAccounts';
import { checkPasswordLength } from '../../hosted/newPasswords';
import type { CodeType } from '../../hosted/OneTimeCodes';
import { sessionResponse, signInRefusal, userView } from '../../hosted/signInResponses';
import { sitePage } from '../../site/sitePage';

/** The types that a client can send with a code, or to get another one. */
const CODE_TYPES: Record<string, CodeType> = {
  email: 'email',
  signup: 'email',
  magiclink: 'email',
  sms: 'sms',
  email_change: 'email_change',
  phone_change: 'phone_change',
};

/** The routes of the sign-in service that create accounts and confirm contacts. */
export const signUp: AddRoutes = ({ web, state, sessions, codes, origin }) => {
  web.post('/auth/v1/signup', async (call) => {
    const body = await jsonBody(call);
    const contact = sentContact(body);
    const password = text(body.password);
    if (contact.kind === 'phone') {
      throw signInRefusal(400, 'phone_provider_disabled', 'Phone signups are disabled');
    }
    // This runs before the lookup, so a short password is refused alike for used and unused
    // addresses.
    checkPasswordLength(password);
    const metadata = isRecord(body.data) ? body.data : {};
    const known = accountAt(state, contact);
    // If the address already has an account, the response looks the same, so that it reveals
    // nothing.
    if (known?.emailConfirmedAt) {
      // The answer is built from a throwaway account with the data just sent. It isn't registered,
      // and nothing in it comes from the real account.
      const nobody = newAccount({ email: contact.value, metadata });
      return Response.json({ ...userView(nobody), identities: [] });
    }

    const site = origin();
    // Encoding keeps a ? or & in the wanted address from being read as part of the link's own
    // query.
    const redirect = encodeURIComponent(call.req.query('redirect_to') ?? site);
    // An account whose address is not confirmed yet is used again, so repeated sign-ups don't
    // create duplicates.
    const account = known ?? register(state, contact, metadata, password);
    codes.send(
      'email',
      contact.value,
      account.id,
      (token) => `${site}/auth/v1/verify?token=${token}&type=signup&redirect_to=${redirect}`,
    );
    return Response.json(userView(account));
  });

  // People open this link from the e-mail, in any browser.
  web.get('/auth/v1/verify', (call) => {
    const { token = '', redirect_to: wanted = '/' } = call.req.query();
    const site = origin();
    // Resolving against the site allows plain paths: /en becomes a page of the site. By the same
    // rule //other.example/ becomes another host, whose origin differs, so the site itself is used
    // instead.
    const url = parseUrl(wanted, site);
    // Like the hosted project, redirect only to the product's own site.
    const target = url?.origin === site ? url.href : site;
    // A missing token is passed on as an empty string and takes the same path as an invalid one.
    const account = codes.redeemLink(token);
    if (account) confirmContact(account, { kind: 'email', value: account.email });
    const fault = 'error=access_denied&error_code=otp_expired';
    // A failed link still leads to the site, with the error in the query. A target of /en?a=1 gets
    // &error=..., and one of /en gets ?error=...
    return call.redirect(account ? target : `${target}${target.includes('?') ? '&' : '?'}${fault}`);
  });

  web.get('/:locale/auth/callback', (call) => {
    // The presence of error_code decides, whatever its value is.
    const isExpired = call.req.query('error_code') !== undefined;
    return call.html(sitePage(call.req.param('locale'), isExpired ? 'expired' : 'confirmed'));
  });

  web.post('/auth/v1/otp', async (call) => {
    const body = await jsonBody(call);
    const contact = sentContact(body);
    const metadata = isRecord(body.data) ? body.data : {};
    const known = accountAt(state, contact);
    // Clients can ask for a code without creating an account. Only an explicit false does this;
    // leaving create_user out registers an unknown contact.
    if (!known && body.create_user === false) {
      throw signInRefusal(422, 'otp_disabled', 'Signups not allowed for otp');
    }
    // No password is passed on for a new account, since the code is what signs the person in.
    const { id } = known ?? register(state, contact, metadata);
    codes.send(contact.kind === 'email' ? 'email' : 'sms', contact.value, id);
    return Response.json({});
  });

  web.post('/auth/v1/resend', async (call) => {
    const body = await jsonBody(call);
    const type = codeType(body.type);
    const contact = sentContact(body);
    // This works only for an account's current contact. A new contact that is not confirmed yet
    // belongs to no account.
    if (accountAt(state, contact)) codes.sendAgain(type, contact.value);
    return Response.json({});
  });

  web.post('/auth/v1/verify', async (call) => {
    const body = await jsonBody(call);
    const contact = sentContact(body);
    // The result is either the account or a string with the reason for failure. Both strings are
    // handled before the account is used.
    const account = codes.redeem(codeType(body.type), contact.value, text(body.token));
    if (account === 'too_often') {
      throw signInRefusal(429, 'over_request_rate_limit', 'Request rate limit reached');
    }
    if (account === 'wrong') {
      throw signInRefusal(403, 'otp_expired', 'Token has expired or is invalid');
    }
    // For a change of contact, the sent contact is the new one, and this is the step that puts it
    // on the account.
    confirmContact(account, contact);
    return sessionResponse(sessions.begin(account));
  });
};

/**
 * Several client names share one stored type: signup and magiclink both become email. A type that
 * isn't in the table is refused, so the callers always get one that codes can be sent for.
 */
function codeType(type: unknown): CodeType {
  const known = CODE_TYPES[text(type)];
  if (!known) throw signInRefusal(400, 'validation_failed', 'Verify requires a verification type');
  return known;
}
