import { fill, fillFirst } from './fill';

test('fillFirst replaces one placeholder for each value, and inserts the value unchanged', () => {
  expect(fillFirst('{a} {a} {b} {c}', { a: '$&', b: 2 })).toBe('$& {a} 2 {c}');
});

test('fill replaces every placeholder that has a value', () => {
  const values = { a: '$1', b: '{a}' };
  expect(fill('{a} {b} {a} {toString}', values)).toBe('$1 {a} $1 {toString}');
});
