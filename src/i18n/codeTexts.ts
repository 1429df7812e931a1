import type { MessageKey } from './catalogs/messageCatalog';
import type { Translate } from './I18nProvider';

/** The key of a text that is named after a value of the server or of an enumeration. */
export function keyFor(prefix: string, value: string | number): MessageKey {
  return `${prefix}${value}` as MessageKey;
}

/** The text for a server's code, or the fallback when the catalogs have none for it. */
export function textForCode(t: Translate, prefix: string, code: string, fallback: string): string {
  const key = keyFor(prefix, code);
  const text = t(key);
  return text === key ? fallback : text;
}
