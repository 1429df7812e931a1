import type { Locale } from './locales';
import { BUILT_IN_STARTUP_TEXTS } from './startupTexts';

/** Returns the text at a dotted key. Inherited members such as `common.constructor` are ignored. */
function textAt(texts: unknown, key: string): string | undefined {
  let node = texts;
  for (const part of key.split('.')) {
    if (typeof node !== 'object' || node === null || !Object.hasOwn(node, part)) return undefined;
    node = (node as Record<string, unknown>)[part];
  }
  return typeof node === 'string' ? node : undefined;
}

/** Returns a text of the catalog, or else the built-in start-up text, or else the key itself. */
export function translate(catalog: object | null, locale: Locale, key: string): string {
  const text = textAt(catalog, key);
  if (text !== undefined && text !== key) return text;
  return (
    textAt(BUILT_IN_STARTUP_TEXTS[locale], key) ?? textAt(BUILT_IN_STARTUP_TEXTS.en, key) ?? key
  );
}
