import { fill, fillFirst } from './fill';

test('fillFirst fills one place for each value, with the value as it is', () => {
  expect(fillFirst('{a} {a} {b} {c}', { a: '$&', b: 2 })).toBe('$& {a} 2 {c}');
});

test('fill fills every place that has a value', () => {
  const values = { a: '$1', b: '{a}' };
  expect(fill('{a} {b} {a} {toString}', values)).toBe('$1 {a} $1 {toString}');
});
