/*
 * Checks the order and wording of the language labels with zh-TW as the user's locale.
 */
import { zhTwCatalog } from '@/i18n/catalogs/zh-TW';
import { translateTo } from '@/testing/testTexts';

import { teachingLanguageLabels } from './teachingLanguageLabels';

const { search } = zhTwCatalog;
const labels = (teachingLanguages: string[], searched: string[], other?: string) =>
  teachingLanguageLabels(
    { teachingLanguages, teachingLanguageOtherName: other },
    searched,
    'zh-TW',
    translateTo('zh-TW'),
  );

test('searched languages come first, then those that the user is likely to speak', () => {
  // The ranks are `de` 0 as searched, `zh-TW` 1 as the locale, `en` 2 and `ko` 4.
  expect(labels(['ko', 'en', 'zh-TW', 'de'], ['de'])).toEqual([
    search.languageGerman,
    '繁體中文',
    search.languageEnglish,
    search.languageKorean,
  ]);
});

test('shows the name of an "other" language, if it has one', () => {
  // Both codes share the last rank, so they are sorted by code, not by label.
  expect(labels(['other', 'pt'], [], 'Norsk')).toEqual(['Norsk', 'PT']);
  expect(labels(['other'], [])).toEqual([search.languageOther]);
});
