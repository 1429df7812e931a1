/*
 * Checks parsePasswordRecoveryUrl against a table of addresses, each with the result it must give:
 * a token, an error with its reason, or a link that has nothing to do with recovery.
 */
import { parsePasswordRecoveryUrl } from './recoveryLink';

// The https rows are accepted or refused by comparison with this address.
jest.mock('@/runtime/config/mobileEnv', () => ({
  env: { webBaseUrl: 'https://tarnova.example/' },
}));

const link = { kind: 'token_hash', tokenHash: 'abc' };
const invalid = { kind: 'error', reason: 'invalid' };
const expired = { kind: 'error', reason: 'expired' };
const foreign = { kind: 'not_recovery' };
/**
 * Starts with "#", so that the token is in the fragment even when a row puts a query before it.
 */
const GOOD = '#type=recovery&token_hash=abc';

// The last two rows differ in one respect: text that is no address still counts as a broken
// recovery link if it mentions recovery, in upper or lower case.
test.each([
  [`tarnova://auth/recovery${GOOD}`, link],
  [`https://tarnova.example/app/auth/recovery${GOOD}`, link],
  ['tarnova://auth/recovery?type=recovery#token_hash=abc', link],
  // The token must never be in the query, which servers can read.
  ['tarnova://auth/recovery?type=recovery&token_hash=abc', invalid],
  [`tarnova://auth/recovery?token_hash=x${GOOD}`, invalid],
  [`tarnova://auth/recovery${GOOD}&access_token=x`, invalid],
  [`tarnova://auth/recovery?code=x${GOOD}`, invalid],
  ['tarnova://auth/recovery#type=recovery&token_hash=', invalid],
  // Only the app's own two addresses are accepted.
  [`https://tarnova.example/app/auth/recovery/${GOOD}`, invalid],
  [`https://tarnova.example:8443/app/auth/recovery${GOOD}`, invalid],
  [`https://me@tarnova.example/app/auth/recovery${GOOD}`, invalid],
  [`https://tarnova.example.net/app/auth/recovery${GOOD}`, invalid],
  [`http://tarnova.example/app/auth/recovery${GOOD}`, invalid],
  [`tarnova://orders/recovery${GOOD}`, invalid],
  ['tarnova://auth/recovery#token_hash=abc', invalid],
  // The parameters that the auth service adds to a link that it refuses.
  ['tarnova://auth/recovery?type=recovery&error=access_denied&error_code=otp_expired', expired],
  ['tarnova://auth/recovery#type=recovery&error=x&error_description=Link+has+EXPIRED', expired],
  ['tarnova://auth/recovery#type=recovery&error=access_denied', invalid],
  ['tarnova://orders?type=signup', foreign],
  ['https://tarnova.example/coaches/1', foreign],
  ['not an address', foreign],
  ['a broken Recovery link', invalid],
])('%s', (url, expected) => {
  expect(parsePasswordRecoveryUrl(url)).toEqual(expected);
});
