/*
 * Gives tests the app's own texts for a locale, from catalogs imported up front, so that nothing
 * has to load first.
 */
import { enCatalog } from '@/i18n/catalogs/en';
import { zhCnCatalog } from '@/i18n/catalogs/zh-CN';
import { zhTwCatalog } from '@/i18n/catalogs/zh-TW';
import type { Translate } from '@/i18n/I18nProvider';
import type { Locale } from '@/i18n/locales';
import { translate } from '@/i18n/translate';

/**
 * Needs an entry for each `Locale`, since `translateTo` looks the catalog up by it.
 */
const CATALOGS = { en: enCatalog, 'zh-CN': zhCnCatalog, 'zh-TW': zhTwCatalog };

/** Returns a language's translate function, for rules that take one. */
export function translateTo(locale: Locale): Translate {
  return (key) => translate(CATALOGS[locale], locale, key);
}

export const inEnglish = translateTo('en');
