/** The most common teaching style, used until the user selects another one. */
export const DEFAULT_TEACHING_STYLES = ['piste_lessons'];

export function toggled(codes: readonly string[], code: string): string[] {
  return codes.includes(code) ? codes.filter((other) => other !== code) : [...codes, code];
}

/** Adds or removes a style. The result is never empty, because a search needs at least one. */
export function withStyleToggled(codes: readonly string[], code: string): string[] {
  const chosen = toggled(codes, code);
  return chosen.length > 0 ? chosen : DEFAULT_TEACHING_STYLES;
}
