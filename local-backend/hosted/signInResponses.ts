/*
 * Builds the JSON that the sign-in service sends: refusals, the view of an account and the answer
 * to a sign-in, which puts that view beside the tokens of the grant. The view names its fields one
 * by one, so the account's `passwordHash` stays out of the response.
 */
import { Refusal } from '../core/Refusal';
import type { Account } from '../data/accounts';
import type { Grant } from './Sessions';

/** The client library reads error codes only from responses of this API version. */
export const SIGN_IN_API_VERSION = '2024-01-01';

/**
 * `more` adds fields beside `code` and `message`, such as the reasons for a weak password.
 */
export function signInRefusal(status: number, code: string, message: string, more = {}): Refusal {
  return new Refusal(status, { code, message, ...more });
}

/** An account as the sign-in service returns it to its owner. */
export function userView(account: Account) {
  // The order decides the main provider: an account with both contacts gives `['email', 'phone']`
  // and reports `email`, while one with only a phone reports `phone`. Each entry also becomes one
  // identity below.
  const providers = [account.email && 'email', account.phone && 'phone'].filter(Boolean);
  return {
    id: account.id,
    aud: 'authenticated',
    role: 'authenticated',
    email: account.email,
    ...(account.emailConfirmedAt && { email_confirmed_at: account.emailConfirmedAt }),
    phone: account.phone,
    ...(account.phoneConfirmedAt && { phone_confirmed_at: account.phoneConfirmedAt }),
    ...(account.lastSignInAt && { last_sign_in_at: account.lastSignInAt }),
    app_metadata: { provider: providers[0], providers },
    user_metadata: account.metadata,
    identities: providers.map((provider) => ({
      identity_id: `${provider}:${account.id}`,
      id: account.id,
      user_id: account.id,
      provider,
      identity_data: { sub: account.id, email: account.email, phone: account.phone },
      created_at: account.createdAt,
      updated_at: account.updatedAt,
    })),
    created_at: account.createdAt,
    updated_at: account.updatedAt,
    is_anonymous: false,
  };
}

/** The response to every successful sign-in. */
export function sessionResponse({
  account,
  accessToken,
  refreshToken,
  expiresIn,
  expiresAt,
}: Grant): Response {
  return Response.json({
    access_token: accessToken,
    token_type: 'bearer',
    expires_in: expiresIn,
    expires_at: expiresAt,
    refresh_token: refreshToken,
    user: userView(account),
  });
}
