import type { MessageCatalog } from './catalogs/messageCatalog';
import type { Locale } from './locales';

type LocaleCatalogLoaders = Record<Locale, () => Promise<MessageCatalog>>;

/** Each catalog is a separate file, which is loaded on first use. */
export const LOCALE_CATALOG_LOADERS: LocaleCatalogLoaders = {
  en: async () => (await import('./catalogs/en')).enCatalog,
  'zh-CN': async () => (await import('./catalogs/zh-CN')).zhCnCatalog,
  'zh-TW': async () => (await import('./catalogs/zh-TW')).zhTwCatalog,
};

/** Loads a locale's catalog, or the English one if a Chinese one cannot be loaded. */
async function loadLocaleCatalogWithLoaders(
  locale: Locale,
  loaders: LocaleCatalogLoaders,
): Promise<MessageCatalog> {
  if (locale !== 'en') {
    return loaders[locale]().catch(() => loaders.en());
  }
  try {
    return await loaders.en();
  } catch {
    throw new Error('LOCALE_CATALOG_UNAVAILABLE');
  }
}

export function loadLocaleCatalog(locale: Locale): Promise<MessageCatalog> {
  return loadLocaleCatalogWithLoaders(locale, LOCALE_CATALOG_LOADERS);
}
