// Creates and caches all `Intl` formatters, because creating one is slow on a phone.

/** Without the script in a Chinese language tag, Android formats in the phone's own language. */
const WITH_SCRIPT: Readonly<Record<string, string>> = {
  'zh-CN': 'zh-Hans-CN',
  'zh-TW': 'zh-Hant-TW',
};

/** A language tag, or undefined for the device's own language. */
type Language = string | undefined;

function cached<Options, Formatter>(create: (language: Language, options?: Options) => Formatter) {
  const formatters = new Map<string, Formatter>();
  return (language: Language, options?: Options): Formatter => {
    const key = `${language} ${JSON.stringify(options)}`;
    let formatter = formatters.get(key);
    if (formatter === undefined) {
      formatter = create(language && (WITH_SCRIPT[language] ?? language), options);
      formatters.set(key, formatter);
    }
    return formatter;
  };
}

/** Throws for an unknown time zone; `formatInstant` does not. */
export const dateTimeFormat = cached(
  (language, options?: Intl.DateTimeFormatOptions) => new Intl.DateTimeFormat(language, options),
);

/** Throws for an invalid currency code. */
export const numberFormat = cached(
  (language, options?: Intl.NumberFormatOptions) => new Intl.NumberFormat(language, options),
);

export const collator = cached(
  (language, options?: Intl.CollatorOptions) => new Intl.Collator(language, options),
);

export function formatNumber(
  value: number,
  language: Language,
  options?: Intl.NumberFormatOptions,
): string {
  return numberFormat(language, options).format(value);
}

// How a date and a time look wherever nothing asks for another form.
export const DAY = { year: 'numeric', month: 'short', day: 'numeric' } as const;
export const TIME = { hour: '2-digit', minute: '2-digit' } as const;
export const DAY_AND_TIME = { ...DAY, ...TIME } as const;

/** A point in time: an ISO string, milliseconds since 1970 or a date. */
export type Instant = string | number | Date;

/** Formats a point in time; undefined if it is invalid or the time zone is unknown. */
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

/**
 * Formats like `formatInstant` and adds the short name of the time zone. In Chinese, the option
 * `timeZoneName` would put it between the date and the time.
 */
export function formatInstantInZone(
  instant: Instant | null | undefined,
  language: Language,
  options: Intl.DateTimeFormatOptions,
): string | undefined {
  const text = formatInstant(instant, language, options);
  if (text === undefined) return undefined;
  const zone = dateTimeFormat(language, { timeZone: options.timeZone, timeZoneName: 'short' })
    .formatToParts(new Date(instant ?? NaN))
    .find(({ type }) => type === 'timeZoneName');
  return `${text} ${zone?.value ?? ''}`.trim();
}

/** The device's current time zone. It is not cached, because users travel. */
export function deviceTimeZone(): string | undefined {
  return new Intl.DateTimeFormat().resolvedOptions().timeZone || undefined;
}
