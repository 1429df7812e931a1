/** A JSON object whose values have not been checked yet. */
export type Fields = Readonly<Record<string, unknown>>;

/** Parses a JSON text; undefined if it is missing or invalid. */
export function parseJson(text: string | null | undefined): unknown {
  try {
    return JSON.parse(text ?? '');
  } catch {
    return undefined;
  }
}

/** Whether the value is an object and not an array. */
export function isRecord(value: unknown): value is Fields {
  return typeof value === 'object' && value !== null && !Array.isArray(value);
}

/** Returns the fields of an object, or an empty object for any other value. */
export function fieldsOf(value: unknown): Fields {
  return typeof value === 'object' && value !== null ? { ...value } : {};
}

/** Returns the objects in an array, leaving out all other entries. */
export function recordsOf(value: unknown): Fields[] {
  const entries: unknown[] = Array.isArray(value) ? value : [];
  return entries.filter((entry) => typeof entry === 'object' && entry !== null).map(fieldsOf);
}

/** Returns a string or number as a string, or an empty string for any other value. */
export function textOf(value: unknown): string {
  return typeof value === 'string' || typeof value === 'number' ? `${value}` : '';
}

/** Like `textOf`, but returns null instead of an empty string. */
export function textOrNull(value: unknown): string | null {
  return textOf(value) || null;
}

/** Returns the texts in an array, without empty ones. */
export function textsOf(value: unknown): string[] {
  return Array.isArray(value) ? value.map(textOf).filter(Boolean) : [];
}

/** Returns a finite number, or undefined for any other value. */
export function numberOf(value: unknown): number | undefined {
  return typeof value === 'number' && Number.isFinite(value) ? value : undefined;
}

/** Returns a number, or 0 if it is missing. */
export function countOf(value: unknown): number {
  return numberOf(value) ?? 0;
}

/** Returns the value if it is one of the known ones. */
export function oneOf<const Known>(known: readonly Known[], value: unknown): Known | undefined {
  return known.find((knownValue) => knownValue === value);
}
