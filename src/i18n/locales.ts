import { preferredLocales } from '@/platform/device/deviceLocales';

/** The languages of the app, in the order in which pickers list them. */
export const SUPPORTED_LOCALES = ['en', 'zh-CN', 'zh-TW'] as const;

export type Locale = (typeof SUPPORTED_LOCALES)[number];

export function isLocale(value: unknown): value is Locale {
  return SUPPORTED_LOCALES.some((locale) => locale === value);
}

const TRADITIONAL_MARKS = ['tw', 'hk', 'mo', 'hant'];

/** Returns the app's language that best matches the device's preferred ones. */
export function resolveDeviceLocale(): Locale {
  for (const { languageTag } of preferredLocales()) {
    const tag = (languageTag ?? '').toLowerCase();
    if (tag.startsWith('zh')) {
      const isTraditional =
        !tag.includes('hans') && TRADITIONAL_MARKS.some((mark) => tag.includes(mark));
      return isTraditional ? 'zh-TW' : 'zh-CN';
    }
    if (tag.startsWith('en')) return 'en';
  }
  return 'en';
}
