import type { Locale } from '@/i18n/locales';

/** All languages except Chinese, English and Japanese. A profile stores the English name. */
export const TEACHING_LANGUAGES: readonly Record<'code' | Locale, string>[] = [
  { code: 'ko', en: 'Korean', 'zh-CN': '韩语', 'zh-TW': '韓語' },
  { code: 'fr', en: 'French', 'zh-CN': '法语', 'zh-TW': '法語' },
  { code: 'de', en: 'German', 'zh-CN': '德语', 'zh-TW': '德語' },
  { code: 'it', en: 'Italian', 'zh-CN': '意大利语', 'zh-TW': '義大利語' },
  { code: 'es', en: 'Spanish', 'zh-CN': '西班牙语', 'zh-TW': '西班牙語' },
  { code: 'ru', en: 'Russian', 'zh-CN': '俄语', 'zh-TW': '俄語' },
  { code: 'pt', en: 'Portuguese', 'zh-CN': '葡萄牙语', 'zh-TW': '葡萄牙語' },
  { code: 'yue', en: 'Cantonese', 'zh-CN': '粤语', 'zh-TW': '粵語' },
  { code: 'th', en: 'Thai', 'zh-CN': '泰语', 'zh-TW': '泰語' },
  { code: 'vi', en: 'Vietnamese', 'zh-CN': '越南语', 'zh-TW': '越南語' },
  { code: 'id', en: 'Indonesian', 'zh-CN': '印度尼西亚语', 'zh-TW': '印尼語' },
  { code: 'ms', en: 'Malay', 'zh-CN': '马来语', 'zh-TW': '馬來語' },
  { code: 'ar', en: 'Arabic', 'zh-CN': '阿拉伯语', 'zh-TW': '阿拉伯語' },
  { code: 'nl', en: 'Dutch', 'zh-CN': '荷兰语', 'zh-TW': '荷蘭語' },
  { code: 'sv', en: 'Swedish', 'zh-CN': '瑞典语', 'zh-TW': '瑞典語' },
  { code: 'no', en: 'Norwegian', 'zh-CN': '挪威语', 'zh-TW': '挪威語' },
  { code: 'da', en: 'Danish', 'zh-CN': '丹麦语', 'zh-TW': '丹麥語' },
  { code: 'fi', en: 'Finnish', 'zh-CN': '芬兰语', 'zh-TW': '芬蘭語' },
  { code: 'pl', en: 'Polish', 'zh-CN': '波兰语', 'zh-TW': '波蘭語' },
  { code: 'cs', en: 'Czech', 'zh-CN': '捷克语', 'zh-TW': '捷克語' },
  { code: 'hu', en: 'Hungarian', 'zh-CN': '匈牙利语', 'zh-TW': '匈牙利語' },
  { code: 'tr', en: 'Turkish', 'zh-CN': '土耳其语', 'zh-TW': '土耳其語' },
  { code: 'uk', en: 'Ukrainian', 'zh-CN': '乌克兰语', 'zh-TW': '烏克蘭語' },
];

export function findTeachingLanguage(stored: string) {
  const name = stored.trim().toLowerCase();
  return TEACHING_LANGUAGES.find(({ en }) => en.toLowerCase() === name);
}

export const teachingLanguageDisplayName = (stored: string, locale: Locale) =>
  findTeachingLanguage(stored)?.[locale] ?? stored.trim();
