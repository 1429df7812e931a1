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
])('%s is refused, but not in a browser twin', (code) => {
  expect(refuses(code)).toBe(true);
  expect(refuses(code, 'src/platform/twin.web.ts')).toBe(false);
});

test('lets arrays through, and the formatters that the phone has in their one module', () => {
  expect(refuses('Object.values(record).map(name); [...byId.values()].map(name)')).toBe(false);
  expect(refuses('new Intl.NumberFormat()', 'src/domain/formatters.ts')).toBe(false);
  expect(refuses('new Intl.ListFormat()', 'src/domain/formatters.ts')).toBe(true);
});
