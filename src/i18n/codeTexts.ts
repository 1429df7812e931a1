import type { MessageKey } from './catalogs/messageCatalog';
import type { Translate } from './I18nProvider';

/**
 * Returns the key of a text for a server's code or an enum value, which the type check cannot
 * verify.
 */
export function keyFor(prefix: string, value: string | number): MessageKey {
  return `${prefix}${value}` as MessageKey;
}

/** Returns the text for a server's code, or the fallback if the catalogs have none. */
export function textForCode(t: Translate, prefix: string, code: string, fallback: string): string {
  const key = keyFor(prefix, code);
  const text = t(key);
  return text === key ? fallback : text;
}
