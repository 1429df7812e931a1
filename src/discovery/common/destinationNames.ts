import type { Locale } from '@/i18n/locales';

const CHINESE_NAMES = new Map<string, Partial<Record<Locale, string>>>([
  ['Niseko', { 'zh-CN': '二世谷', 'zh-TW': '二世谷' }],
  ['Hakuba', { 'zh-CN': '白马', 'zh-TW': '白馬' }],
  ['Whistler', { 'zh-CN': '惠斯勒', 'zh-TW': '惠斯勒' }],
  ['Chamonix', { 'zh-CN': '夏慕尼', 'zh-TW': '霞慕尼' }],
]);

/** Translates the keyword of a featured destination. Other keywords are returned unchanged. */
export function destinationName(keyword: string, locale: Locale): string {
  return CHINESE_NAMES.get(keyword)?.[locale] ?? keyword;
}
