/*
 * Checks the English, Simplified Chinese and Traditional Chinese catalogs against the same rules.
 * Each catalog is flattened into pairs of dotted key and text, so that a rule can be a condition
 * on one pair and a failure can list the keys that break it. English is the reference for
 * placeholders, while JOINED holds exact texts with one column per language.
 */
import { getLegalDocument } from '@/domain/legal/documents';

import { enCatalog } from './en';
import { zhCnCatalog } from './zh-CN';
import { zhTwCatalog } from './zh-TW';

/**
 * Recurses into nested sections and extends the path with a dot, so 'Safety' in the English
 * catalog gets the key `coachInsights.dimensions.safety`.
 */
function textsOf(node: object, path = ''): [key: string, text: string][] {
  return Object.entries(node).flatMap(([name, member]: [string, string | object]) =>
    typeof member === 'string' ? [[path + name, member]] : textsOf(member, `${path}${name}.`),
  );
}

const ENGLISH = new Map(textsOf(enCatalog));
/**
 * Sorting lets a translation put its placeholders in another order, while a repeated one still
 * counts each time. A missing text counts as one without placeholders.
 */
const placeholdersOf = (text = '') => (text.match(/\{\w*\}/g) ?? []).sort().join();

/**
 * Texts that the code combines with a value or selects by one, where an additional space or colon would
 * be visible.
 */
const JOINED = {
  'booking.ridersUnit': [' riders', ' 人', ' 人'],
  'search.pricePerHour': [' / hour', ' /小时', ' /小時'],
  'search.pricePerPersonHour': [' / person / hour', ' /人/小时', ' /人/小時'],
  'booking.hoursUnit': ['h', ' 小时', ' 小時'],
  'booking.perHour': ['/hour', '/小时', '/小時'],
  'navigation.settings.currentPrefix': ['Current:', '当前：', '目前：'],
  'auth.recoveryPhoneCooldown': [
    'Please wait before trying the code again:',
    '请稍后再输入验证码，还需等待',
    '請稍後再輸入驗證碼，還需等待',
  ],
  'coachOperations.participantSingle': ['1 participant', '1 人参加', '1 人參加'],
  'coachOperations.participantPlural': ['{count} participants', '{count} 人参加', '{count} 人參加'],
};

// The number is the language's position in each array of JOINED.
describe.each([
  ['en', enCatalog, 0],
  ['zh-CN', zhCnCatalog, 1],
  ['zh-TW', zhTwCatalog, 2],
])('the texts in %s', (locale, catalog, column) => {
  const texts = textsOf(catalog);
  const byKey = new Map(texts);
  const keysWhere = (isWrong: (text: string, key: string) => boolean) =>
    texts.flatMap(([key, text]) => (isWrong(text, key) ? [key] : []));

  test('have the same placeholders as the English ones, and no other braces', () => {
    // The second condition removes placeholders made of letters and looks for leftover braces:
    // `{count}` passes, `{item_1}` is reported. For English, which the first condition compares
    // with itself, only this one can fail.
    const differs = (text: string, key: string) =>
      placeholdersOf(text) !== placeholdersOf(ENGLISH.get(key)) ||
      /[{}]/.test(text.replace(/\{[a-z]+\}/gi, ''));
    expect(keysWhere(differs)).toEqual([]);
  });

  test('are neither empty nor equal to their keys, which would count as missing', () => {
    expect(keysWhere((text, key) => !text.trim() || text === key)).toEqual([]);
  });

  test('have no extra spaces, except for units that follow a number', () => {
    // In English these are three keys, among them the one for ' / hour', but not those for 'h' and
    // '/hour'. As the lists must be equal, a unit that loses its space fails too.
    const units = Object.entries(JOINED).flatMap(([key, expected]) =>
      expected[column]?.startsWith(' ') ? [key] : [],
    );
    const hasExtraSpace = (text: string) => text !== text.trim() || text.includes('  ');
    expect(keysWhere(hasExtraSpace).sort()).toEqual(units.sort());
  });

  test.each(Object.entries(JOINED))(
    '%s has the text that the code combines or selects',
    (key, expected) => {
      expect(byKey.get(key)).toBe(expected[column]);
    },
  );

  test('have a different line for each need in the booking note', () => {
    const { needFirstTime, needCarving, needEnglish, needMeetingPoint } = catalog.booking;
    const needs = [needFirstTime, needCarving, needEnglish, needMeetingPoint];
    // Four different single-line texts give 4, and a repeated one gives 3. Splitting again counts
    // a text with a line break as several lines.
    expect(new Set(needs.join('\n').split('\n')).size).toBe(4);
  });

  test('use the titles of the legal documents', () => {
    const { termsTitle, privacyTitle, riskTitle } = catalog.agreement;
    const titles = (['terms', 'privacy', 'risk'] as const).map(
      (type) => getLegalDocument(locale, type).title,
    );
    // Both lists must keep the order terms, privacy, risk, as they are compared by position.
    expect([termsTitle, privacyTitle, riskTitle]).toEqual(titles);
  });

  test('name each language in that language', () => {
    // The label is left out because it is translated, unlike these three names.
    expect(catalog.language).toMatchObject({
      en: 'English',
      'zh-CN': '简体中文',
      'zh-TW': '繁體中文',
    });
  });
});
