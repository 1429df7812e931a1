/*
 * Checks that a session comes back as the same object only when its user's id is text and any
 * email or phone is text too.
 */
import type { Session } from '@supabase/supabase-js';

import { validSession } from './sessionRead';

test.each([
  [{ id: 'mia', email: 'mia@example.com', phone: '' }, true],
  [{ id: 'mia', email: null }, true],
  [{ id: 'mia', email: {} }, false],
  [{ id: 'mia', phone: 7 }, false],
  [{ id: null }, false],
])('a session with the user %j is valid: %s', (user, isValid) => {
  const session = { access_token: 'token', user } as Session;
  expect(validSession(session)).toBe(isValid ? session : null);
});
