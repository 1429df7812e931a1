/*
 * Checks the order in which a text is looked up: catalog, built-in start-up texts, then the key
 * itself.
 */
import { enCatalog } from './catalogs/en';
import { zhCnCatalog } from './catalogs/zh-CN';
import { textForCode } from './textForCode';
import { translate } from './translate';

test.each([
  ['common.retry', enCatalog.common.retry],
  ['language.zh-CN', '简体中文'],
  // Groups of texts are not texts, and texts have no members.
  ['common', 'common'],
  ['messages.safety', 'messages.safety'],
  ['common.retry.length', 'common.retry.length'],
  ['common.constructor', 'common.constructor'],
  ['common.__proto__.constructor.name', 'common.__proto__.constructor.name'],
  ['', ''],
])('translates "%s" to "%s"', (key, text) => {
  expect(translate(enCatalog, 'en', key)).toBe(text);
});

// Without a catalog, the lookup goes straight to the built-in texts. `common.cancel` is not among
// them, so its key comes back.
test('before a catalog has loaded, only the start-up texts are available, in the device language', () => {
  expect(translate(null, 'zh-TW', 'minimumVersion.retry')).toBe('重新檢查版本');
  expect(translate(null, 'zh-TW', 'common.cancel')).toBe('common.cancel');
});

// A missing text comes back from `translate` as its own key, which `textForCode` takes as the sign
// to use the fallback. `NEW_CODE` goes this way.
test('an unknown code shows the fallback', () => {
  const t = (key: string) => translate(zhCnCatalog, 'zh-CN', key);
  const text = (code: string) => textForCode(t, 'orders.errors.', code, t('orders.errors.generic'));
  expect(text('SLOT_OVERLAP')).toBe(zhCnCatalog.orders.errors.SLOT_OVERLAP);
  expect(text('NEW_CODE')).toBe(zhCnCatalog.orders.errors.generic);
});
