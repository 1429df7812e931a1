export type JsonRecord = Record<string, unknown>;

export function isRecord(value: unknown): value is JsonRecord {
  return typeof value === 'object' && value !== null && !Array.isArray(value);
}

/** A field of a sent record as text; the empty text when it is none. */
export function text(value: unknown): string {
  return typeof value === 'string' ? value : '';
}
