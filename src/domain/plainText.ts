/** Stands for what is missing or cannot be read. */
export const NO_VALUE = '—';

/** The parts that there are, on one line. */
export function dotted(...parts: (string | false | null | undefined)[]): string {
  return parts.filter(Boolean).join(' · ');
}

/** Typed words as a list's search sends them: no full-width forms, no blanks to spare. */
export function normalizeSearch(typed: string): string {
  return typed.normalize('NFKC').trim().replace(/\s+/g, ' ');
}

/** Only its form: whether anybody reads it is for the server to find out. */
export const EMAIL_ADDRESS = /^[^\s@]+@[^\s@]+\.[^\s@]+$/;
