/** Order numbers are often typed on a Chinese keyboard, in full-width letters and digits. */
export function normalizeOrderSearch(text: string): string {
  return text.normalize('NFKC').trim().replace(/\s+/g, ' ');
}
