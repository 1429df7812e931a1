type Values = Readonly<Record<string, string | number>>;

/** Puts each value in the place of the first `{name}` of its name. */
export function fillFirst(text: string, values: Values): string {
  return Object.entries(values).reduce(
    (filled, [name, value]) => filled.replace(`{${name}}`, () => String(value)),
    text,
  );
}

/** Puts the values in every place that names one of them; other placeholders stay. */
export function fill(text: string, values: Values): string {
  return text.replace(/\{(\w+)\}/g, (placeholder, name: string) =>
    Object.hasOwn(values, name) ? String(values[name]) : placeholder,
  );
}
