type Values = Readonly<Record<string, string | number>>;

/** Replaces every placeholder that has a value; others stay. */
export function fill(text: string, values: Values): string {
  return text.replace(/\{(\w+)\}/g, (placeholder, name: string) =>
    Object.hasOwn(values, name) ? String(values[name]) : placeholder,
  );
}
