import { inEnglish } from '@/testing/testTexts';

import { teachingLanguageTexts } from './coachTexts';

test.each([
  [['en, ja', 'Cantonese/zh-TW'], 'English · Japanese · CANTONESE · 繁體中文'],
  [[' Mandarin、de，', ';'], '简体中文 · German'],
  [undefined, ''],
])('formats the languages %j', (entries, texts) => {
  expect(teachingLanguageTexts(inEnglish, entries).join(' · ')).toBe(texts);
});
