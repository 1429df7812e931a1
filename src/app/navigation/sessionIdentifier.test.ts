import { stableSessionIdentifier } from './sessionIdentifier';

const token = (claims: string) => `head.${Buffer.from(claims).toString('base64url')}.signature`;

test.each([
  [token('{"session_id":"s-1","name":"??>>~~"}'), 's-1'],
  [token('{"session_id":""}'), undefined],
  [token('no record'), undefined],
  ['no token', undefined],
  [null, null],
])('identifies the session of %s', (accessToken, identifier) => {
  expect(stableSessionIdentifier(accessToken)).toBe(identifier ?? accessToken);
});
