import { enCatalog } from '../../src/i18n/catalogs/en';
import { zhCnCatalog } from '../../src/i18n/catalogs/zh-CN';
import { zhTwCatalog } from '../../src/i18n/catalogs/zh-TW';

/** The app's texts for each browser locale. */
export const LANGUAGES = { 'en-US': enCatalog, 'zh-CN': zhCnCatalog, 'zh-TW': zhTwCatalog };
