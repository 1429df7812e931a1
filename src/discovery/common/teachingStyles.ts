/**
 * The most common teaching style. A search without a keyword asks for it until the user has chosen
 * other styles.
 */
export const DEFAULT_TEACHING_STYLES = ['piste_lessons'];

export const isDefaultStyles = (codes: readonly string[]) =>
  codes.join() === DEFAULT_TEACHING_STYLES.join();

export function toggled(codes: readonly string[], code: string): string[] {
  return codes.includes(code) ? codes.filter((other) => other !== code) : [...codes, code];
}

/** Adds or removes a style. A style replaces the default ones, which the user has not chosen. */
export function withStyleToggled(
  codes: readonly string[],
  code: string,
  { areDefault }: { areDefault: boolean },
): string[] {
  return areDefault && !codes.includes(code) ? [code] : toggled(codes, code);
}
