/*
 * Checks that fill works in one pass, inserts values literally and ignores inherited names such as
 * toString.
 */
import { fill } from './fill';

test('fill replaces every placeholder that has a value', () => {
  const values = { a: '$1', b: '{a}' };
  expect(fill('{a} {b} {a} {toString}', values)).toBe('$1 {a} $1 {toString}');
});
