import { enCatalog } from '@/i18n/catalogs/en';
import type { Translate } from '@/i18n/I18nProvider';
import { translate } from '@/i18n/translate';

/** The English texts, for rules that take the function that gives them. */
export const inEnglish: Translate = (key) => translate(enCatalog, 'en', key);
