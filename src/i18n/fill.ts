type Values = Readonly<Record<string, string | number>>;

/** Replaces the first `{name}` of each value. */
export function fillFirst(text: string, values: Values): string {
  return Object.entries(values).reduce(
    (filled, [name, value]) => filled.replace(`{${name}}`, () => String(value)),
    text,
  );
}

/** Replaces every placeholder that has a value; others stay. */
export function fill(text: string, values: Values): string {
  return text.replace(/\{(\w+)\}/g, (placeholder, name: string) =>
    Object.hasOwn(values, name) ? String(values[name]) : placeholder,
  );
}
