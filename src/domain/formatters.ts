// The one place that makes `Intl` formatters. On the phone making one is slow, so each is kept.

/** For Chinese without its script, Android writes in the phone's own language instead. */
const WITH_SCRIPT: Readonly<Record<string, string>> = {
  'zh-CN': 'zh-Hans-CN',
  'zh-TW': 'zh-Hant-TW',
};

/** A language tag; without one, the device's own language. */
type Language = string | undefined;

function kept<Options, Formatter>(make: (language: Language, options?: Options) => Formatter) {
  const formatters = new Map<string, Formatter>();
  return (language: Language, options?: Options): Formatter => {
    const key = `${language} ${JSON.stringify(options)}`;
    let formatter = formatters.get(key);
    if (formatter === undefined) {
      formatter = make(language && (WITH_SCRIPT[language] ?? language), options);
      formatters.set(key, formatter);
    }
    return formatter;
  };
}

/** Throws for a time zone that the device does not know; `formatInstant` does not. */
export const dateTimeFormat = kept(
  (language, options?: Intl.DateTimeFormatOptions) => new Intl.DateTimeFormat(language, options),
);

/** Throws for a currency code that is none. */
export const numberFormat = kept(
  (language, options?: Intl.NumberFormatOptions) => new Intl.NumberFormat(language, options),
);

export const collator = kept(
  (language, options?: Intl.CollatorOptions) => new Intl.Collator(language, options),
);

export function formatNumber(
  value: number,
  language: Language,
  options?: Intl.NumberFormatOptions,
): string {
  return numberFormat(language, options).format(value);
}

/** A moment: an ISO text, milliseconds since 1970 or a date. */
export type Instant = string | number | Date;

/** Nothing for a moment that cannot be read or a zone that the device does not know. */
export function formatInstant(
  instant: Instant | null | undefined,
  language: Language,
  options: Intl.DateTimeFormatOptions,
): string | undefined {
  const time = new Date(instant ?? NaN).getTime();
  if (Number.isNaN(time)) return undefined;
  try {
    return dateTimeFormat(language, options).format(time);
  } catch {
    return undefined;
  }
}

/** The zone that the device is in now; not kept, because people travel. */
export function deviceTimeZone(): string | undefined {
  return new Intl.DateTimeFormat().resolvedOptions().timeZone || undefined;
}
