/** Shown in place of a missing or invalid value. */
export const NO_VALUE = '—';

/** Joins the parts that are not empty on one line. */
export function dotted(...parts: (string | false | null | undefined)[]): string {
  return parts.filter(Boolean).join(' · ');
}

/**
 * Normalizes a typed search text: full-width characters become ordinary ones, and extra spaces are
 * removed.
 */
export function normalizeSearch(typed: string): string {
  return typed.normalize('NFKC').trim().replace(/\s+/g, ' ');
}

/** Checks only the format: the server finds out whether the address exists. */
export const EMAIL_ADDRESS = /^[^\s@]+@[^\s@]+\.[^\s@]+$/;
