/*
 * Checks how a device's ordered language tags lead to one of the app's languages. The first
 * Chinese or English tag decides, so Japanese is skipped, and the script Hans outranks the region
 * MO.
 */
import { preferredLocales } from '@/platform/device/deviceLocales';

import { resolveDeviceLocale } from './locales';

jest.mock('@/platform/device/deviceLocales', () => ({ preferredLocales: jest.fn() }));

test.each([
  [['zh-Hant-HK'], 'zh-TW'],
  [['zh-Hans-MO'], 'zh-CN'],
  [['zh-HK', 'en'], 'zh-TW'],
  [['zh-Hans-CN'], 'zh-CN'],
  [['zh'], 'zh-CN'],
  [['ja-JP', 'en-US', 'zh-TW'], 'en'],
  [['ja-JP', 'zh-TW', 'en-US'], 'zh-TW'],
  [['fr-FR'], 'en'],
  [[], 'en'],
])('a device that prefers %j starts in %s', (tags, locale) => {
  jest
    .mocked(preferredLocales)
    .mockReturnValue(tags.map((languageTag) => ({ languageTag, regionCode: null })));
  expect(resolveDeviceLocale()).toBe(locale);
});
