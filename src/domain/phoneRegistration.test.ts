/*
 * Checks that status 0 alone leaves the outcome unknown, but that the code for a committed
 * registration overrides it.
 */
import { getPhoneRegistrationRecoveryKind } from './phoneRegistration';

test.each([
  [0, 'registration_committed_sign_in_required', 'committed'],
  [0, 'network_timeout', 'unknown'],
  [503, 'registration_commit_unknown_sign_in_required', 'unknown'],
  [400, 'invalid_code', null],
])('status %d with "%s": %s', (status, code, kind) => {
  expect(getPhoneRegistrationRecoveryKind(status, code)).toBe(kind);
});
