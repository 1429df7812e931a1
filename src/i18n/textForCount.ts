import { ENGLISH_SINGULARS } from './englishSingulars';
import { fill } from './fill';
import type { Translate } from './I18nProvider';
import type { Locale } from './locales';

type Values = Readonly<Record<string, string | number>>;

function singularFor(singulars: string | Record<string, string>, values: Values) {
  const [one, anotherOne] = Object.keys(values).filter((name) => values[name] === 1);
  if (one === undefined) return undefined;
  if (typeof singulars === 'string') return singulars;
  return singulars[anotherOne === undefined ? one : 'both'];
}

/**
 * Returns a text with its placeholders filled in, in the singular if the count is 1. Counts are
 * passed as numbers, and all other values as texts.
 */
export function textForCount(
  t: Translate,
  locale: Locale,
  key: keyof typeof ENGLISH_SINGULARS,
  values: Values,
): string {
  const singular = locale === 'en' ? singularFor(ENGLISH_SINGULARS[key], values) : undefined;
  return fill(singular ?? t(key), values);
}
