/** What a JSON record holds, before anybody has looked at the values. */
export type Fields = Readonly<Record<string, unknown>>;

/** The fields of a record; anything else has none. */
export function fieldsOf(value: unknown): Fields {
  return typeof value === 'object' && value !== null ? { ...value } : {};
}
