import { Linter } from 'eslint';

import phoneEngine from './lintPhoneEngine';

const refuses = (code: string, file = 'src/orders/rule.ts') =>
  new Linter().verify(code, phoneEngine, file).some(({ ruleId }) => ruleId !== null);

test.each([
  'list.toSorted()',
  'Object.groupBy(list, kind)',
  'byId.values().map(name)',
  'crypto.randomUUID()',
  'new Intl.PluralRules()',
  'new Intl.NumberFormat()',
  'date.toLocaleDateString()',
  '/[a]/v.test(text)',
])('%s is refused, but not in a web implementation', (code) => {
  expect(refuses(code)).toBe(true);
  expect(refuses(code, 'src/platform/module.web.ts')).toBe(false);
});

test('allows array methods, and in formatters.ts the formatters that the phone has', () => {
  expect(refuses('Object.values(record).map(name); [...byId.values()].map(name)')).toBe(false);
  expect(refuses('new Intl.NumberFormat()', 'src/domain/formatters.ts')).toBe(false);
  expect(refuses('new Intl.ListFormat()', 'src/domain/formatters.ts')).toBe(true);
});
