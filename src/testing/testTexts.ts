import { enCatalog } from '@/i18n/catalogs/en';
import type { Translate } from '@/i18n/I18nProvider';
import { translate } from '@/i18n/translate';

/** Translates to English, for rules that take a translate function. */
export const inEnglish: Translate = (key) => translate(enCatalog, 'en', key);
