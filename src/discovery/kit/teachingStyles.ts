/** What most people come for, and what a search asks for until somebody says otherwise. */
export const DEFAULT_TEACHING_STYLES = ['piste_lessons'];

export function toggled(codes: readonly string[], code: string): string[] {
  return codes.includes(code) ? codes.filter((other) => other !== code) : [...codes, code];
}

/** A search asks for at least one style. */
export function withStyleToggled(codes: readonly string[], code: string): string[] {
  const chosen = toggled(codes, code);
  return chosen.length > 0 ? chosen : DEFAULT_TEACHING_STYLES;
}
