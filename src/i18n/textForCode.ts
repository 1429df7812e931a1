import type { MessageKey } from './catalogs/messageCatalog';
import type { Translate } from './I18nProvider';

/** Returns the text for a server's code, or the fallback if the catalogs have none. */
export function textForCode(t: Translate, prefix: string, code: string, fallback: string): string {
  const key = `${prefix}${code}` as MessageKey;
  const text = t(key);
  return text === key ? fallback : text;
}
