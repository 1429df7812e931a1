/** What a JSON record holds, before anybody has looked at the values. */
export type Fields = Readonly<Record<string, unknown>>;

/** What a JSON text says; nothing for a text that is missing or is no JSON. */
export function parseJson(text: string | null | undefined): unknown {
  try {
    return JSON.parse(text ?? '');
  } catch {
    return undefined;
  }
}

/** A list is no record. */
export function isRecord(value: unknown): value is Fields {
  return typeof value === 'object' && value !== null && !Array.isArray(value);
}

/** The fields of a record; anything else has none. */
export function fieldsOf(value: unknown): Fields {
  return typeof value === 'object' && value !== null ? { ...value } : {};
}

/** The records of a list; whatever else stands in it is passed over. */
export function recordsOf(value: unknown): Fields[] {
  const entries: unknown[] = Array.isArray(value) ? value : [];
  return entries.filter((entry) => typeof entry === 'object' && entry !== null).map(fieldsOf);
}

/** A text or a number as text; the empty text for anything else. */
export function textOf(value: unknown): string {
  return typeof value === 'string' || typeof value === 'number' ? `${value}` : '';
}

/** The same, for what may be missing: null instead of the empty text. */
export function textOrNull(value: unknown): string | null {
  return textOf(value) || null;
}

/** The texts of a list, without the empty ones. */
export function textsOf(value: unknown): string[] {
  return Array.isArray(value) ? value.map(textOf).filter(Boolean) : [];
}

/** A finite number; nothing for anything else. */
export function numberOf(value: unknown): number | undefined {
  return typeof value === 'number' && Number.isFinite(value) ? value : undefined;
}

/** How many there are of something; 0 when it is not said. */
export function countOf(value: unknown): number {
  return numberOf(value) ?? 0;
}

/** The value, if it is one of the known ones. */
export function oneOf<const Known>(known: readonly Known[], value: unknown): Known | undefined {
  return known.find((one) => one === value);
}
