import { translateTo } from '@/testing/testTexts';

import { relativeTime } from './rowTexts';

const NOW = new Date(2026, 5, 15, 12).getTime();
const ago = (seconds: number) => new Date(NOW - seconds * 1_000).toISOString();

test.each([
  [ago(30), 'en', 'Just now'],
  [ago(30), 'zh-CN', '刚刚'],
  [ago(60), 'en', '1 minute ago'],
  [ago(90 * 60), 'en', '2 hours ago'],
  [ago(-300), 'en', 'Just now'],
  [ago(7_200), 'zh-TW', '2小時前'],
  [ago(86_400), 'en', 'Jun 14'],
  [ago(365 * 86_400), 'en', 'Jun 15, 2025'],
  ['soon', 'en', ''],
  [null, 'en', ''],
] as const)('formats %s in %s as %j', (instant, locale, text) => {
  expect(relativeTime(instant, translateTo(locale), locale, NOW)).toBe(text);
});
